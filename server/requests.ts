import type { Condition, Query, Seen, Write } from '../src/platform/documents'
import { invalid } from './refusal'

export interface Commit {
  readonly id: string
  readonly writes: readonly Write[]
  readonly seen: readonly Seen[]
}

/** A query, or one document by its id. */
export type Read = Query & { readonly id?: string }

const MOST_WRITES = 500
const OPERATORS = ['==', '>=', '<=', 'in']

type Json = Record<string, unknown>

const isObject = (value: unknown): value is Json => typeof value === 'object' && value !== null && !Array.isArray(value)

const isCollection = (value: unknown): value is string =>
  typeof value === 'string' && value.length <= 300 && value.split('/').every(Boolean)

const isId = (value: unknown): value is string =>
  typeof value === 'string' && value !== '' && value.length <= 300 && !value.includes('/')

/** Fields are written into queries, so their names are plain words. */
const isField = (value: unknown): value is string => typeof value === 'string' && /^[a-z]\w{0,60}$/i.test(value)

const isPlain = (value: unknown) =>
  value === null || ['string', 'number', 'boolean'].includes(typeof value) || (isObject(value) && '$date' in value)

function isCondition(value: unknown): value is Condition {
  if (!Array.isArray(value) || value.length !== 3) return false
  const [field, operator, operand] = value
  const fits = operator === 'in' ? Array.isArray(operand) && operand.every(isPlain) : isPlain(operand)
  return isField(field) && OPERATORS.includes(operator) && fits
}

export function parseRead(body: unknown): Read {
  if (!isObject(body)) throw invalid('A query is missing.')
  const { collection, id, where = [], orderBy, limit, fields = [] } = body
  const sound =
    isCollection(collection) &&
    (id === undefined || isId(id)) &&
    Array.isArray(where) &&
    where.every(isCondition) &&
    (orderBy === undefined || (isObject(orderBy) && isField(orderBy['field']))) &&
    (limit === undefined || (Number.isInteger(limit) && Number(limit) > 0)) &&
    Array.isArray(fields) &&
    fields.every(isField)
  if (!sound) throw invalid('This query is malformed.')
  return body as unknown as Read
}

function isWrite(value: unknown): value is Write {
  if (!isObject(value) || !isCollection(value['collection'])) return false
  const { kind, id, data } = value
  if (kind === 'delete') return isId(id)
  if (kind === 'set') return (id === undefined || isId(id)) && isObject(data)
  return (kind === 'merge' || kind === 'update') && isId(id) && isObject(data)
}

const isSeen = (value: unknown): value is Seen =>
  isObject(value) && isCollection(value['collection']) && isId(value['id'])

export function parseCommit(body: unknown): Commit {
  if (!isObject(body)) throw invalid('A commit is missing.')
  const { id, writes, seen = [] } = body
  if (!isId(id) || !Array.isArray(writes) || !Array.isArray(seen) || !seen.every(isSeen)) {
    throw invalid('This commit is malformed.')
  }
  if (writes.length > MOST_WRITES) throw invalid(`A commit holds at most ${MOST_WRITES} writes.`)
  if (!writes.every(isWrite)) throw invalid('This write is malformed. A slash can be part of no id.')
  return { id, writes, seen }
}
