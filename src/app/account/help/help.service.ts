import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listHelpTopicsQuery } from 'app/api/documents/help-topics';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { HelpTopic } from 'app/api/models/help-topic';
import { StoreService } from 'app/core/store/store.service';

/** The help topics, and the one that the user reads. */
@Injectable()
export class HelpService extends ApiService {
  private readonly store = inject(StoreService);

  readonly section = signal<HelpTopic | null>(null);
  /** Why the topics are not there. */
  readonly failure = signal<ErrorType | null>(null);

  async fecthHelp(): Promise<void> {
    const topics = await this.ask(listHelpTopicsQuery, { limit: 100 });
    this.failure.set(isFailure(topics) ? topics : null);
    if (!isFailure(topics)) this.store.setList('helpGuides', topics);
  }
}

/** Topics, or the articles of one, in the order in which they are to be read. */
export function inOrder<T extends { index?: number | null }>(list: T[] | null | undefined): T[] {
  return (list ?? []).toSorted((a, b) => (a.index ?? 0) - (b.index ?? 0));
}
