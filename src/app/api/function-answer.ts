import { ErrorType, isFailure } from './error-type';

/**
 * Parses the response of a backend function, which may be a JSON text. Returns "ERROR" if the response is empty or
 * unreadable.
 */
export function readAnswer<T extends object>(
  answer: string | T | null | undefined,
): (T & { error?: string }) | ErrorType {
  if (isFailure(answer)) return answer;
  try {
    return (typeof answer === 'string' ? (JSON.parse(answer) as T | null) : answer) ?? ErrorType.ERROR;
  } catch {
    return ErrorType.ERROR;
  }
}
