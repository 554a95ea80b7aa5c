import { uuidv4 } from 'app/core/utils/helpers/random';
import { type ErrorType, isFailure } from './error-type';

/**
 * Sends content with an id of its own. Retries with the same content reuse the id until one succeeds, so that nothing
 * is saved twice.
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
