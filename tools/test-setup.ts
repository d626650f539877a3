// Services carry Angular's decorators; outside a built app the compiler has to be there to read them.
import '@angular/compiler'
