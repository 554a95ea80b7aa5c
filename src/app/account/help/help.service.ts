import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listHelpTopicsQuery } from 'app/api/documents/help-topics';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { HelpTopic } from 'app/api/models/help-topic';
import { StoreService } from 'app/core/store/store.service';

/** Loads the help topics, and holds the selected one. */
@Injectable()
export class HelpService extends ApiService {
  private readonly store = inject(StoreService);

  readonly section = signal<HelpTopic | null>(null);
  /** The failure, if the topics couldn't be loaded. */
  readonly failure = signal<ErrorType | null>(null);

  async fecthHelp(): Promise<void> {
    const topics = await this.ask(listHelpTopicsQuery, { limit: 100 });
    this.failure.set(isFailure(topics) ? topics : null);
    if (!isFailure(topics)) this.store.setList('helpGuides', topics);
  }
}

/** Sorts topics, or the articles of a topic, by their index. */
export function inOrder<T extends { index?: number | null }>(list: T[] | null | undefined): T[] {
  return (list ?? []).toSorted((a, b) => (a.index ?? 0) - (b.index ?? 0));
}
