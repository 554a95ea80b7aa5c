import { type ErrorType, isFailure } from 'app/api/error-type';
import { BehaviorSubject } from 'rxjs';

export interface ResultPage<T, Marker = string | null> {
  items: T[];
  nextToken: Marker;
}

type Answer<T, Marker> = ResultPage<T, Marker> | ErrorType | null | undefined;

/** What the latest search of one kind has found, page after page. A search that fails changes nothing. */
export class ResultPages<T extends object, Marker = string | null> {
  private readonly pages = new BehaviorSubject<ResultPage<T, Marker> | null>(null);
  private searches = 0;

  readonly page$ = this.pages.asObservable();

  /** Where the next page begins. */
  get nextToken(): Marker | undefined {
    return this.pages.value?.nextToken;
  }

  /** Answers that are still on their way aren't shown any more either. */
  clear(): void {
    this.searches++;
    this.pages.next(null);
  }

  /** Shows the answer in place of the earlier pages or below them, unless a newer search was started meanwhile. */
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
