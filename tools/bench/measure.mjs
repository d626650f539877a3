/** Arithmetic that has nothing to do with the app. A slow or busy machine takes longer for it, too. */
function takeMillionSteps() {
  let number = 1
  for (let step = 0; step < 1_000_000; step++) number = (Math.imul(number, 48_271) + 1) | 0
  return number
}

/** The processor's time in milliseconds. What the process waits while others are at work doesn't count. */
async function timeOf(work) {
  const start = process.cpuUsage()
  await work()
  const { user, system } = process.cpuUsage(start)
  return (user + system) / 1000
}

const middle = times => times.sort((a, b) => a - b)[times.length >> 1]

/**
 * What some work takes, warm: the median of many runs in milliseconds, and how many steps of plain arithmetic fit into it.
 * The steps are taken in between, so this ratio hardly depends on the machine and on what else it does.
 */
export async function measure(work, runs = 101) {
  const times = []
  const steps = []
  for (let run = 0; run < runs; run++) {
    steps.push(await timeOf(takeMillionSteps))
    times.push(await timeOf(work))
  }
  const time = middle(times)
  return `${time.toFixed(3)} ms${(time / middle(steps)).toFixed(3).padStart(10)} million steps`
}
