const MODIFIERS = ['shift', 'control', 'alt', 'altgraph', 'meta', 'capslock', 'numlock', 'fn']

/** Keys that do nothing by themselves. */
export const isModifier = (key: string): boolean => MODIFIERS.includes(key.toLowerCase())
