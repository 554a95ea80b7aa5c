import { names } from './enums/names';

/**
 * Result codes that are returned in place of data. "NETWORK": there was no response, so the outcome is unknown.
 * "FOREIGN": the record belongs to another user. "GEOLOCATION": a list page has no usable position.
 */
export const ErrorType = names('ERROR', 'NETWORK', 'FOREIGN', 'GEOLOCATION');
export type ErrorType = keyof typeof ErrorType;

export function isFailure(result: unknown): result is ErrorType {
  return result === ErrorType.ERROR || result === ErrorType.NETWORK || result === ErrorType.FOREIGN;
}

/** Returns null for a failure, for callers that treat it like a missing record. */
export function orNull<T>(answer: T | ErrorType): T | null {
  return isFailure(answer) ? null : (answer as T);
}
