/** An article about poker that the app shows. Its text lies in `website/articles/`, in the file of its slug. */
export interface Article {
  /** Its address below that of the articles, and the last part of its route. */
  slug: string
  title: string
  route: string
  picture: string
}

const article = (slug: string, title: string, file: string): Article => ({
  slug,
  title,
  route: `/tutorial/${slug}/`,
  picture: `assets/images/tutorials/${file}`,
})

/** In the order of the list. */
export const ARTICLES: readonly Article[] = [
  article('introduction-to-texas-holdem', 'Intro to Texas Hold’em', 'Texas-Holdem-Introduction.jpg'),
  article('the-three-reasons-to-bet', 'Betting fundamentals', 'The-three-reasons-to-bet.jpg'),
  article(
    'preflop-fundamentals-for-beginners',
    'Preflop fundamentals',
    'Preflop-fundamentals-for-beginners-1-1536x698.png',
  ),
  article(
    'postflop-fundamentals-for-beginners',
    'Postflop fundamentals',
    'Postflop-fundamentals-for-beginners-1536x698.jpg',
  ),
  article('poker-bankroll-management', 'Bankroll management', 'Poker-bankroll-management-1536x698.jpg'),
  article('poker-positions', 'Intro to position', 'Poker-positions-1-1536x698.png'),
  article('preflop-range-charts', 'Preflop charts', 'Preflop-Range-Charts-1536x698.png'),
  article('preflop-bet-sizing-in-2023', 'Preflop bet sizing', 'Preflop-bet-sizing-in-2023-1536x698.jpg'),
  article('preflop-hand-categories', 'Preflop hand categories', 'Preflop-Hand-Categories-1536x698.jpg'),
  article('unopened-pot', 'Unopened pot', 'Unopened-pot-1536x698.jpg'),
  article('facing-a-preflop-raise', 'Facing a preflop raise', 'Facing-a-preflop-raise-1536x698.jpg'),
  article('facing-a-preflop-3-bet', 'Facing a preflop 3-bet', 'Facing-a-preflop-3-bet-1536x698.jpg'),
  article('facing-a-preflop-4-bet', 'Facing a preflop 4-bet', 'Facing-a-preflop-4-bet-1536x698.jpg'),
  article('facing-a-preflop-5-bet', 'Facing a preflop 5-bet', 'Facing-a-preflop-5-bet-1536x698.png'),
  article('how-to-win-money-from-limpers', 'Facing a limper', 'How-to-win-money-from-limpers-1536x698.jpg'),
  article('when-to-squeeze-in-poker', 'Squeezing', 'When-to-squeeze-in-poker-1536x698.jpg'),
]

/** The lobby has room for the first ones. */
export const LOBBY_ARTICLES = ARTICLES.slice(0, 10)
