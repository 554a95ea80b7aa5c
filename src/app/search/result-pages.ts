import { type ErrorType, isFailure } from 'app/api/error-type';
import { BehaviorSubject } from 'rxjs';

export interface ResultPage<T, Marker = string | null> {
  items: T[];
  nextToken: Marker;
}

type Answer<T, Marker> = ResultPage<T, Marker> | ErrorType | null | undefined;

/**
 * The results of the latest search for one type of record, such as venues. A failed search keeps the earlier results.
 */
export class ResultPages<T extends object, Marker = string | null> {
  private readonly pages = new BehaviorSubject<ResultPage<T, Marker> | null>(null);
  private searches = 0;

  readonly page$ = this.pages.asObservable();

  /** The token with which to request the next page. For events, a pair of tokens. */
  get nextToken(): Marker | undefined {
    return this.pages.value?.nextToken;
  }

  /** Removes the results, and ignores responses that are still on their way. */
  clear(): void {
    this.searches++;
    this.pages.next(null);
  }

  /**
   * Waits for a response, and shows its results in place of the earlier ones or, with `below`, after them. Ignores the
   * response if a newer search has started.
   */
  async show(request: Promise<Answer<T, Marker>>, below: boolean): Promise<Answer<T, Marker>> {
    const search = ++this.searches;
    const answer = await request;
    if (search === this.searches && !isFailure(answer) && answer?.items) {
      const earlier = below ? (this.pages.value?.items ?? []) : [];
      this.pages.next({ ...answer, items: withoutDuplicates([...earlier, ...answer.items]) });
    }
    return answer;
  }
}

function withoutDuplicates<T extends { id?: string }>(items: T[]): T[] {
  return items.filter(({ id }, position) => !id || items.findIndex((other) => other.id === id) === position);
}
