/** The app has none. One that something else left at this address would go on answering with old files. */
export async function removeServiceWorkers(): Promise<void> {
  try {
    const registrations = (await navigator.serviceWorker?.getRegistrations()) ?? []
    await Promise.all(registrations.map(registration => registration.unregister()))
  } catch (error) {
    console.error('Error unregistering service workers:', error)
  }
}
