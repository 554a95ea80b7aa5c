import { names } from './enums/names';

/**
 * Result codes that are returned in place of data. "NETWORK": there was no response, so the outcome is unknown.
 * "FOREIGN": the record belongs to another user. "GEOLOCATION": a list can't be loaded, since the user's position is
 * unknown and no city is chosen.
 */
export const ErrorType = names('ERROR', 'NETWORK', 'FOREIGN', 'GEOLOCATION');
export type ErrorType = keyof typeof ErrorType;

export function isFailure(result: unknown): result is ErrorType {
  return result === ErrorType.ERROR || result === ErrorType.NETWORK || result === ErrorType.FOREIGN;
}

/** Converts a failure to null, for callers that treat a failed request like a missing record. */
export function orNull<T>(answer: T | ErrorType): T | null {
  return isFailure(answer) ? null : (answer as T);
}
