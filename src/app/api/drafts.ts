import { uuidv4 } from 'app/core/utils/helpers/random';
import { type ErrorType, isFailure } from './error-type';

/**
 * Sends the user's input with a new id. If sending fails, a retry with the same input reuses the id, so that the
 * backend doesn't save the input twice.
 */
export class Drafts {
  private readonly ids = new Map<string, string>();

  async send<T>(
    content: unknown,
    send: (id: string, isRetry: boolean) => Promise<T | ErrorType>,
  ): Promise<T | ErrorType> {
    const key = JSON.stringify(content);
    const earlierId = this.ids.get(key);
    const id = earlierId ?? uuidv4();
    this.ids.set(key, id);
    const answer = await send(id, !!earlierId);
    if (!isFailure(answer)) this.ids.delete(key);
    return answer;
  }
}
