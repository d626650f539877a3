// In the app's frame, a button that leads into the app is the app's to follow: a phone app has no address for it.
if (parent !== window) {
  addEventListener('click', event => {
    const button = event.target.closest('.into-app')
    if (!button) return
    event.preventDefault()
    parent.postMessage({ openScreen: button.getAttribute('href').replace('..', '') }, '*')
  })
}
