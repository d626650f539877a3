const alert = (header: string, ...paragraphs: string[]) => ({ header, message: paragraphs.join('<br><br>') })

/** What the information icons tell. */
export const POSTFLOP_INFO = {
  gto: alert(
    'Simplified GTO',
    'GTO stands for Game Theory Optimal. It is a way of playing that cannot be exploited by your opponents.',
    'In raw GTO solutions, the same hand might be played in different ways. For example, raise 10%, call 80%, and fold 10%.',
    'While this unpredictability is powerful, it is also very hard to learn and execute perfectly.',
    'Our simplified GTO strategy replaces these complex mixed actions with easier-to-follow decisions.',
    'Use the Range Viewer to explore the preflop ranges used in this simplified GTO strategy.',
  ),
  model: alert(
    'Simplified Strategy',
    'If you choose not to end the hand on the flop, you will proceed to the turn and river.',
    'You and your opponent will follow a very simplified strategy, and the exercise will guide you step by step.',
    'This simple strategy helps you practice hand reading, as your opponent will play in a predictable and straightforward way. This allows you to narrow down their range and assess your hand’s equity with precision. Note that this simple strategy does not represent real-world play, but it is a useful tool for learning hand reading.',
  ),
} as const
export type PostflopInfo = keyof typeof POSTFLOP_INFO
