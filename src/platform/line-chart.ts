type Point = readonly [x: number, y: number]

const ROUND_STEPS = [1, 2, 2.5, 5, 10]

/** Round numbers from 0 to at least `highest`, in about four steps. Steps are whole. */
export function scaleUpTo(highest: number): number[] {
  const rough = Math.max(highest / 4, 1)
  const magnitude = 10 ** Math.floor(Math.log10(rough))
  const step = ROUND_STEPS.map(round => round * magnitude).find(size => size >= rough && Number.isInteger(size))!
  return Array.from({ length: Math.ceil(highest / step) + 1 }, (_, index) => index * step)
}

/** Every index at equal steps from the first on, five at most. */
export function markedIndexes(length: number): number[] {
  const step = Math.max(Math.ceil((length - 1) / 4), 1)
  return Array.from({ length: Math.ceil(length / step) }, (_, mark) => mark * step)
}

/**
 * The path of a soft line through all points, in a square of 100: at each point it runs in parallel to the line between
 * its neighbours, and it never leaves the square.
 */
export function curveThrough(points: readonly Point[]): string {
  const bend = (index: number, direction: 1 | -1) => {
    const [x, y] = points[index]
    const before = points[index - 1] ?? points[index]
    const after = points[index + 1] ?? points[index]
    const within = Math.min(Math.max(y + ((after[1] - before[1]) / 4) * direction, 0), 100)
    return text([x + ((after[0] - before[0]) / 4) * direction, within])
  }
  return points
    .map((point, index) =>
      index === 0 ? `M${text(point)}` : `C${bend(index - 1, 1)} ${bend(index, -1)} ${text(point)}`,
    )
    .join('')
}

const text = (point: Point) => point.map(value => Number(value.toFixed(2))).join(',')
