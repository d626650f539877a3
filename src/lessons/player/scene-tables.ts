import type { Choice, LessonScene, Moment, Remark, Script } from './lesson'
import { atRest, changeTable, type LessonTable, type TableChange } from './lesson-table'

const inOrder = (script: Script = []): Script => [...script].sort((a, b) => a.at - b.at)

const after = (table: LessonTable, moments: readonly Moment[]): LessonTable =>
  moments.reduce((now, moment) => (moment.table ? changeTable(now, moment.table) : now), table)

const isRight = ({ hint, script }: Choice): boolean => !hint && !!script

/** A scene's own moments. The player's taps and choices bring others. */
const course = ({ script, phases = [] }: LessonScene): readonly Moment[] => [...inOrder(script), ...phases]

/** What a scene looks like when it has run its course. */
export const tableOnceShown = (scene: LessonScene): LessonTable | undefined =>
  scene.table && after(scene.table, course(scene))
export const remarkOnceShown = (scene: LessonScene): Remark | undefined =>
  course(scene).findLast(({ remark }) => remark)?.remark

/** The table that a scene leaves when the player has done what it asked for. */
function tableLeftBy(scene: LessonScene & { table: LessonTable }): LessonTable {
  const done = scene.tap?.script ?? scene.choices?.find(isRight)?.script
  return after(tableOnceShown(scene)!, inOrder(done))
}

/** Scenes that follow one game: each starts from the table that the one before it has left, and says what changes. */
export function playOn(
  start: LessonTable,
  scenes: readonly (LessonScene & { change?: TableChange })[],
): readonly LessonScene[] {
  let table = start
  return scenes.map(({ change, ...scene }) => {
    const played = { ...scene, table: change ? changeTable(table, change) : table }
    table = atRest(tableLeftBy(played))
    return played
  })
}
