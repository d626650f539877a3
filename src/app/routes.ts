import { inject, Injector } from '@angular/core'
import type { Routes } from '@angular/router'
import { likelyAfter } from './preload-later'
import { TabsPage } from './tabs.page'

/** For a screen that reads ranges: the tables load beside its code, and are there before it opens. */
async function withRangeTables<Screen>(screen: Promise<Screen>): Promise<Screen> {
  const tables = import('../ranges/range-tables').then(({ loadRangeTables }) => loadRangeTables())
  const [loaded] = await Promise.all([screen, tables])
  return loaded
}

/**
 * For the odds calculator: its worker starts beside its code. When the screen opens, the network may have gone, or the
 * server may have a newer app.
 */
async function withEquityWorker<Screen>(screen: Promise<Screen>): Promise<Screen> {
  const injector = inject(Injector)
  const { EquityCalculatorService } = await import('../core/equity-calculator.service')
  injector.get(EquityCalculatorService)
  return screen
}

/** Every screen is code of its own, loaded when it is first opened. An address that leads nowhere shows the lobby. */
export const appRoutes: Routes = [
  {
    path: '',
    component: TabsPage,
    children: [
      { path: 'lobby', loadComponent: () => import('../tabs/lobby.page').then(m => m.Tab1Page) },
      { path: 'leaderboard', loadComponent: () => import('../tabs/leaderboard.page').then(m => m.Tab2Page) },
      { path: 'account', loadComponent: () => import('../tabs/account.page').then(m => m.Tab3Page) },
      { path: 'account/:parameter', loadComponent: () => import('../tabs/account.page').then(m => m.Tab3Page) },
      { path: '', pathMatch: 'full', redirectTo: 'lobby' },
    ],
  },
  { path: 'odds-trainer', loadComponent: () => import('../quizzes/odds.page').then(m => m.OddsPage) },
  {
    path: 'besthand-trainer',
    loadComponent: () => withRangeTables(import('../quizzes/besthand.page').then(m => m.BesthandPage)),
  },
  {
    path: 'handranking-trainer',
    loadComponent: () => withRangeTables(import('../quizzes/handranking.page').then(m => m.HandrankingPage)),
  },
  {
    path: 'prefloppractice',
    loadComponent: () => import('../ranges/prefloppractice.page').then(m => m.PrefloppracticePage),
  },
  {
    path: 'range-viewer',
    loadComponent: () => withRangeTables(import('../range-editor/rangeeditor.page').then(m => m.RangeeditorPage)),
  },
  {
    path: 'odds-calculator',
    loadComponent: () =>
      withEquityWorker(
        withRangeTables(import('../odds-calculator/oddscalculator.page').then(m => m.OddscalculatorPage)),
      ),
  },
  {
    path: 'poker-simulator-settings',
    data: likelyAfter('lobby'),
    loadComponent: () =>
      import('../simulator-settings/poker-simulator-settings.page').then(m => m.PokerSimulatorSettingsPage),
  },
  {
    path: 'poker-simulator',
    data: likelyAfter('poker-simulator-settings'),
    loadComponent: () => withRangeTables(import('../simulator/poker-simulator.page').then(m => m.PokerSimulatorPage)),
  },
  {
    path: 'postflop-settings',
    loadComponent: () => import('../postflop/postflopintro.page').then(m => m.PostflopintroPage),
  },
  {
    path: 'postflop-trainer',
    data: likelyAfter('postflop-settings'),
    loadComponent: () => withRangeTables(import('../postflop/postflop.page').then(m => m.PostflopPage)),
  },
  {
    path: 'preflop-settings',
    loadComponent: () => withRangeTables(import('../preflop/preflopintro.page').then(m => m.PreflopintroPage)),
  },
  {
    path: 'preflop-trainer',
    data: likelyAfter('preflop-settings'),
    loadComponent: () => withRangeTables(import('../preflop/preflop.page').then(m => m.PreflopPage)),
  },
  {
    path: 'preflop/:game',
    loadComponent: () => withRangeTables(import('../preflop/preflop.page').then(m => m.PreflopPage)),
  },
  { path: 'tutorials', loadComponent: () => import('../lessons/tutorials.page').then(m => m.TutorialsPage) },
  { path: 'tutorial', loadComponent: () => import('../lessons/tutorial.page').then(m => m.TutorialPage) },
  { path: 'tutorial/:section', loadComponent: () => import('../lessons/tutorial.page').then(m => m.TutorialPage) },
  { path: 'lobby-tour', loadComponent: () => import('../tabs/onboarding/lobby-tour.page').then(m => m.LobbyTourPage) },
  { path: 'release-notes', loadComponent: () => import('../tabs/release-notes.page').then(m => m.ReleaseNotesPage) },
  {
    path: 'fundamentals',
    loadComponent: () => import('../lessons/fundamentals/fundamentals.page').then(m => m.FundamentalsPage),
  },
  {
    path: 'intro-to-holdem',
    loadComponent: () => import('../lessons/courses/intro-to-holdem.page').then(m => m.IntroToHoldemPage),
  },
  {
    path: 'hand-ranking-tutorial',
    loadComponent: () => import('../lessons/courses/hand-ranking-tutorial.page').then(m => m.HandRankingTutorialPage),
  },
  { path: 'positions', loadComponent: () => import('../lessons/courses/positions.page').then(m => m.PositionsPage) },
  {
    path: 'pot-and-stack',
    loadComponent: () => import('../lessons/courses/pot-and-stack.page').then(m => m.PotAndStackPage),
  },
  { path: 'actions', loadComponent: () => import('../lessons/courses/actions.page').then(m => m.ActionsPage) },
  {
    path: 'starting-hands',
    loadComponent: () => import('../lessons/courses/starting-hands.page').then(m => m.StartingHandsPage),
  },
  { path: 'bankroll', loadComponent: () => import('../lessons/courses/bankroll.page').then(m => m.BankrollPage) },
  { path: '**', redirectTo: 'lobby' },
]
