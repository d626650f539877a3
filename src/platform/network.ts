/** Whether the device has a network. The web view and the browser both tell through the navigator. */
export async function isConnected(): Promise<boolean> {
  return navigator.onLine
}
