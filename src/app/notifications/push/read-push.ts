import type { PushExtra, PushPayload } from './push-payload';

type Fields = Record<string, unknown>;

/** Parses the data of a push. Android delivers the route and the extra data as JSON, iOS as objects in `aps`. */
export function readPush(data: unknown, phone: 'android' | 'ios'): PushPayload {
  const fields = isRecord(data) ? data : {};
  const { route, extra } =
    phone === 'android'
      ? { route: fromJson(fields['route']), extra: fromJson(fields['extra']) }
      : recordOf(fields['aps']);
  return {
    id: textOf(fields['id']) || undefined,
    title: textOf(fields['title']),
    body: textOf(fields['body']),
    route: isPath(route) ? route : undefined,
    extra: isRecord(extra) ? fieldsOf(extra) : undefined,
  };
}

/** The fields of a push's data that can be query parameters of a page: texts, numbers and booleans. */
export function queryParamsOf(extra: PushExtra | undefined): PushExtra | undefined {
  return extra && Object.fromEntries(Object.entries(extra).filter(([, value]) => isPlain(value)));
}

/**
 * Keeps only texts, numbers and booleans, as `PushExtra` declares. Only the field `extra` may also contain an object.
 */
const fieldsOf = (extra: Fields) =>
  Object.fromEntries(
    Object.entries(extra).filter(([name, value]) => isPlain(value) || (name === 'extra' && isRecord(value))),
  );

const isPlain = (value: unknown) => ['string', 'number', 'boolean'].includes(typeof value);

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

const recordOf = (value: unknown): Fields => (isRecord(value) ? value : {});

function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

function isPath(value: unknown): value is string[] {
  return Array.isArray(value) && value.length > 0 && value.every((segment) => typeof segment === 'string');
}

function fromJson(text: unknown): unknown {
  try {
    return JSON.parse(text as string);
  } catch {
    return undefined;
  }
}
