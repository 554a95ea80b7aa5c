/** The value of a record's field, or the value in a filter's condition, such as the 5 in `{ ge: 5 }`. */
type Value = unknown;

export type Filter = { readonly [field: string]: unknown };

type Operators = Record<string, (value: Value, operand: Value) => boolean>;

const isoTime = /^\d{4}-\d\d-\d\dT/;

/** Compares numbers and times by value, and texts alphabetically. Null and undefined come last. */
export function compare(a: Value, b: Value): number {
  const [first, second] = [sortable(a), sortable(b)];
  if (first === second) return 0;
  if (isMissing(first) || isMissing(second)) return isMissing(first) ? 1 : -1;
  return first! < second! ? -1 : 1;
}

/**
 * Converts ISO times to milliseconds, since "2026-05-01T20:00:00+02:00" and "2026-05-01T18:00:00Z" are the same time.
 */
function sortable(value: Value): string | number | boolean | undefined {
  if (typeof value === 'string' && isoTime.test(value)) return Date.parse(value);
  return isMissing(value) ? undefined : (value as string | number | boolean);
}

const ordered: Operators = {
  eq: (value, operand) => compare(value, operand) === 0,
  lt: (value, operand) => !isMissing(value) && compare(value, operand) < 0,
  le: (value, operand) => !isMissing(value) && compare(value, operand) <= 0,
  gt: (value, operand) => !isMissing(value) && compare(value, operand) > 0,
  ge: (value, operand) => !isMissing(value) && compare(value, operand) >= 0,
  between: (value, operand) => {
    const [from, to] = operand as Value[];
    return ordered.ge(value, from) && ordered.le(value, to);
  },
  beginsWith: (value, operand) => !isMissing(value) && String(value).startsWith(String(operand)),
};

const modelOperators: Operators = {
  ...ordered,
  ne: (value, operand) => !ordered.eq(value, operand),
  contains: (value, operand) =>
    Array.isArray(value) ? value.includes(operand) : !isMissing(value) && String(value).includes(String(operand)),
  notContains: (value, operand) => !modelOperators.contains(value, operand),
  // A field with the value null exists, too. Only undefined means that the field is missing.
  attributeExists: (value, operand) => (value !== undefined) === operand,
};

const searchOperators: Operators = {
  eq: (value, operand) => anyOf(value, (entry) => compare(lowerCase(entry), lowerCase(operand)) === 0),
  ne: (value, operand) => !searchOperators.eq(value, operand),
  gt: (value, operand) => anyOf(value, (entry) => ordered.gt(entry, operand)),
  gte: (value, operand) => anyOf(value, (entry) => ordered.ge(entry, operand)),
  lt: (value, operand) => anyOf(value, (entry) => ordered.lt(entry, operand)),
  lte: (value, operand) => anyOf(value, (entry) => ordered.le(entry, operand)),
  range: (value, operand) => anyOf(value, (entry) => ordered.between(entry, operand)),
  exists: (value, operand) => isMissing(value) !== operand,
  match: (value, operand) =>
    anyOf(
      value,
      (entry) =>
        operand === '*' || words(operand).some((word) => words(entry).some((own) => wildcards(word).test(own))),
    ),
  matchPhrase: (value, operand) => anyOf(value, (entry) => ` ${phrase(entry)} `.includes(` ${phrase(operand)} `)),
  matchPhrasePrefix: (value, operand) => anyOf(value, (entry) => ` ${phrase(entry)}`.includes(` ${phrase(operand)}`)),
  wildcard: (value, operand) => anyOf(value, (entry) => textFits(entry, wildcards(String(operand)))),
  regexp: (value, operand) => anyOf(value, (entry) => textFits(entry, wholeText(String(operand)))),
};

export function passesFilter(record: Filter, filter?: Filter | null): boolean {
  return passes(record, filter, modelOperators);
}

export function passesSearch(record: Filter, filter?: Filter | null): boolean {
  return passes(record, filter, searchOperators);
}

/** Whether a value meets a condition such as `{ ge: 5 }`. A condition with null, such as `{ ge: null }`, is ignored. */
export function meets(value: Value, condition: unknown, operators = ordered): boolean {
  return Object.entries(condition ?? {}).every(
    ([operator, operand]) => isMissing(operand) || operators[operator](value, operand),
  );
}

function passes(record: Filter, filter: Filter | null | undefined, operators: Operators): boolean {
  return Object.entries(filter ?? {}).every(([name, condition]) => {
    if (isMissing(condition)) return true;
    const inner = (part: Filter) => passes(record, part, operators);
    switch (name) {
      case 'and':
        return (condition as Filter[]).every(inner);
      case 'or':
        return !(condition as Filter[]).length || (condition as Filter[]).some(inner);
      case 'not':
        return !inner(condition as Filter);
      default:
        return meets(record[name], condition, operators);
    }
  });
}

function textFits(text: Value, pattern: RegExp): boolean {
  return [phrase(text), String(text), ...words(text)].some((part) => pattern.test(part));
}

/** Returns a regular expression that matches only whole texts, ignoring case. Throws if the pattern is invalid. */
function wholeText(pattern: string): RegExp {
  return new RegExp(`^(?:${pattern})$`, 'is');
}

/**
 * Converts a search pattern to a regular expression. In the pattern, "*" matches any number of characters and "?"
 * exactly one. A backslash escapes the next character.
 */
function wildcards(pattern: string): RegExp {
  const anyLetters: Record<string, string> = { '*': '.*', '?': '.' };
  return wholeText(
    pattern.replace(/\\(.)|./gs, (character, escaped?: string) =>
      escaped === undefined ? (anyLetters[character] ?? RegExp.escape(character)) : RegExp.escape(escaped),
    ),
  );
}

function anyOf(value: Value, test: (entry: Value) => boolean): boolean {
  return (Array.isArray(value) ? value : [value]).some((entry) => !isMissing(entry) && test(entry));
}

function words(value: Value): string[] {
  return String(value)
    .toLowerCase()
    .split(/[^\p{L}\p{N}*'’]+/u)
    .filter((word) => /[^*]/.test(word));
}

function phrase(value: Value): string {
  return words(value).join(' ');
}

function lowerCase(value: Value): Value {
  return typeof value === 'string' ? value.toLowerCase() : value;
}

function isMissing(value: Value): value is null | undefined {
  return value === null || value === undefined;
}
