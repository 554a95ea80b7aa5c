import { ErrorType, isFailure } from 'app/api/error-type';

/** What a function of the backend answers, a JSON text; one that can't be read is a failure. */
export function readAnswer<T extends object>(answer: string | null): (T & { error?: string }) | ErrorType {
  if (isFailure(answer)) return answer;
  try {
    return (JSON.parse(answer ?? '') as T | null) ?? ErrorType.ERROR;
  } catch {
    return ErrorType.ERROR;
  }
}
