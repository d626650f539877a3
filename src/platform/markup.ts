const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }

/** Overlay messages may carry the app's own markup. Names, error texts and the like go through here first. */
export function escapeText(text: string): string {
  return text.replace(/[&<>"']/g, character => ENTITIES[character])
}
