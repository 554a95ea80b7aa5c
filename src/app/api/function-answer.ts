import { ErrorType, isFailure } from './error-type';

/** What a function of the backend answers, a JSON text or what was in it; one that can't be read is a failure. */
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
