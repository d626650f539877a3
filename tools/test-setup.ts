// Services carry Angular's decorators; outside a built app the compiler has to be there to read them.
import '@angular/compiler'
import { readFileSync } from 'node:fs'
import { openRangeTables } from '../src/ranges/range-tables'

// Every screen that reads ranges opens with the tables loaded, and so does every test.
openRangeTables(readFileSync('src/assets/preflopRanges/tables.bin'))
