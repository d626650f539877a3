import { movesLess } from './motion'

const PARTICLES = 100
/** Degrees to both sides of straight up, together. */
const SPREAD = 70
/** Where the burst starts, as a share of the height. */
const ORIGIN = 0.6
const LIFE = 200
const COLORS = ['#007cff', '#2fdf75', '#ff4961', '#ffd534', '#f1f4f6']

interface Particle {
  x: number
  y: number
  angle: number
  speed: number
  color: string
  tilt: number
  turn: number
}

const between = (low: number, high: number) => low + Math.random() * (high - low)

/** One burst over the whole screen. Ends by itself and takes no taps. */
export function confetti(): void {
  if (movesLess()) return
  const canvas = document.createElement('canvas')
  canvas.width = innerWidth
  canvas.height = innerHeight
  canvas.style.cssText = 'position:fixed;inset:0;z-index:100000;pointer-events:none'
  const context = canvas.getContext('2d')
  if (!context) return
  document.body.append(canvas)

  const particles = Array.from({ length: PARTICLES }, (_, i): Particle => ({
    x: canvas.width / 2,
    y: canvas.height * ORIGIN,
    angle: ((-90 + between(-SPREAD / 2, SPREAD / 2)) * Math.PI) / 180,
    speed: between(20, 45),
    color: COLORS[i % COLORS.length],
    tilt: between(0, Math.PI),
    turn: between(0.05, 0.2),
  }))

  let age = 0
  let last = performance.now()
  const draw = (now: number) => {
    // Steps of a sixtieth of a second, whatever the screen's rate.
    const steps = Math.min((now - last) / (1000 / 60), 4)
    last = now
    age += steps
    context.clearRect(0, 0, canvas.width, canvas.height)
    context.globalAlpha = Math.max(0, 1 - age / LIFE)
    for (const particle of particles) {
      move(particle, steps)
      context.fillStyle = particle.color
      context.setTransform(1, 0, 0, 1, particle.x, particle.y)
      context.rotate(particle.tilt)
      context.fillRect(-5, -3, 10 * Math.abs(Math.cos(particle.tilt * 2)) + 1, 6)
      context.resetTransform()
    }
    if (age < LIFE) requestAnimationFrame(draw)
    else canvas.remove()
  }
  requestAnimationFrame(draw)
}

function move(particle: Particle, steps: number): void {
  particle.x += Math.cos(particle.angle) * particle.speed * steps
  particle.y += (Math.sin(particle.angle) * particle.speed + 3) * steps
  particle.speed *= 0.9 ** steps
  particle.tilt += particle.turn * steps
}
