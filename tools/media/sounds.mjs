// Makes the seven sounds from sines and noise. Run by hand when one should change: npm run sounds (needs `lame`)
import { execFileSync } from 'node:child_process'
import { mkdirSync } from 'node:fs'

const RATE = 44_100
const SOUNDS = 'src/assets/sounds'

/** Noise from a fixed seed, so that the same files come out every time. */
function noise(seed) {
  return () => {
    seed = (Math.imul(seed, 1_664_525) + 1_013_904_223) >>> 0
    return seed / 2 ** 31 - 1
  }
}

/** A struck note: overtones [ratio, share], each dying away over `decay` seconds. */
const note = (at, pitch, decay, level, overtones = [[1, 1]]) => ({
  at,
  length: decay * 6,
  sample: t =>
    overtones.reduce(
      (sum, [ratio, share]) =>
        sum + share * Math.sin(2 * Math.PI * pitch * ratio * t) * Math.exp((-t * ratio ** 0.5) / decay),
      0,
    ) * level,
})

/** A breath of noise, the duller the larger `softness` (0 to 1), swelling for `rise` seconds. */
function brush(at, decay, level, softness, rise = 0.001, seed = 7) {
  const next = noise(seed)
  let last = 0
  return {
    at,
    length: rise + decay * 6,
    sample(t) {
      last = softness * last + (1 - softness) * next()
      return last * level * Math.min(t / rise, 1) * Math.exp(-Math.max(t - rise, 0) / decay)
    },
  }
}

const CLAY = [[1, 1], [1.51, 0.7], [2.37, 0.45], [3.9, 0.25]] // prettier-ignore
const BELL = [[1, 1], [2, 0.35], [3, 0.12]] // prettier-ignore
const WOOD = [[1, 1], [2.6, 0.3]] // prettier-ignore

const RECIPES = {
  chipPlaced: [
    note(0, 2350, 0.012, 0.4, CLAY),
    brush(0, 0.006, 0.5, 0.2),
    note(0.045, 2700, 0.014, 0.3, CLAY),
    note(0.08, 2500, 0.01, 0.16, CLAY),
  ],
  cardDealt: [brush(0, 0.022, 0.9, 0.55, 0.018), note(0.02, 190, 0.014, 0.25)],
  check: [note(0, 210, 0.022, 0.7, WOOD), brush(0, 0.004, 0.3, 0.6), note(0.13, 195, 0.022, 0.6, WOOD)],
  wrongAnswer: [note(0, 233, 0.09, 0.42, BELL), note(0.12, 175, 0.14, 0.42, BELL)],
  warning: [0, 0.16, 0.32].map(at => note(at, 880, 0.035, 0.35, BELL)),
  gameOver: [392, 330, 262].map((pitch, place) => note(place * 0.19, pitch, 0.16 + place * 0.09, 0.4, BELL)),
  fanfare: [
    ...[523, 659, 784].map((pitch, place) => note(place * 0.1, pitch, 0.12, 0.34, BELL)),
    ...[523, 784, 1047].map(pitch => note(0.32, pitch, 0.28, 0.22, BELL)),
  ],
}

function wave(parts) {
  const seconds = Math.max(...parts.map(part => part.at + part.length))
  const samples = new Float64Array(Math.ceil(seconds * RATE))
  for (const { at, length, sample } of parts) {
    const start = Math.round(at * RATE)
    for (let index = 0; index < length * RATE && start + index < samples.length; index++)
      samples[start + index] += sample(index / RATE) * Math.min(index / 40, 1)
  }
  const data = Buffer.alloc(44 + samples.length * 2)
  data.write('RIFF', 0)
  data.writeUInt32LE(data.length - 8, 4)
  data.write('WAVEfmt ', 8)
  const format = [16, 1 | (1 << 16), RATE, RATE * 2, 2 | (16 << 16)]
  format.forEach((value, place) => data.writeUInt32LE(value, 16 + place * 4))
  data.write('data', 36)
  data.writeUInt32LE(samples.length * 2, 40)
  samples.forEach((value, index) =>
    data.writeInt16LE(Math.round(Math.max(-1, Math.min(1, value)) * 32_000), 44 + index * 2),
  )
  return data
}

mkdirSync(SOUNDS, { recursive: true })
for (const [name, parts] of Object.entries(RECIPES)) {
  execFileSync('lame', ['--quiet', '-V', '5', '-t', '-', `${SOUNDS}/${name}.mp3`], { input: wave(parts) })
}
