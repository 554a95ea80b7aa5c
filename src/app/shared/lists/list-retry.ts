import { Injectable } from '@angular/core';
import { injectRetry } from 'app/core/network/retry';

/**
 * Tries a list again that couldn't be read. To be provided by what shows the list: `next-page`, which tells of the
 * failure, gives way to each try, and would begin anew with short pauses.
 */
@Injectable()
export class ListRetry {
  /** Nothing while there is no failure on view. */
  load?: () => void;
  readonly retryLater = injectRetry(() => this.load?.());
}
