import { expect, test } from 'vitest'
import { appRoutes } from './routes'
import { titleOf } from './titles'

test('every screen but the lobby has a title of its own beside the name of the product', () => {
  const paths = [...appRoutes, ...appRoutes[0].children!].filter(route => route.loadComponent).map(({ path }) => path)
  expect(paths.filter(path => titleOf(`/${path}`) === titleOf('/'))).toEqual(['lobby'])
  expect(titleOf('/preflop/3-bet?range=GTO')).toBe('Preflop Trainer – Tavrun')
})
