import { names } from './enums/names';

/**
 * Result codes that stand in place of data. "FOREIGN" means that the record was sent to another user. "GEOLOCATION" is
 * set by list pages that have no usable position.
 */
export const ErrorType = names('ERROR', 'NETWORK', 'FOREIGN', 'GEOLOCATION');
export type ErrorType = keyof typeof ErrorType;

export function isFailure(result: unknown): result is ErrorType {
  return result === ErrorType.ERROR || result === ErrorType.NETWORK || result === ErrorType.FOREIGN;
}

/** For callers to whom a failure is the same as no record. */
export function orNull<T>(answer: T | ErrorType): T | null {
  return isFailure(answer) ? null : (answer as T);
}
