import { Injectable } from '@angular/core';
import { injectRetry } from 'app/core/network/retry';
import type { SharedText } from './shared-text';

/** Retries saving the descriptions of lists that failed to save, even after the user has left the page. */
@Injectable({ providedIn: 'root' })
export class UnsavedDescriptions {
  private readonly saves = new Map<SharedText, () => unknown>();
  private readonly retryLater = injectRetry(() => {
    const saves = [...this.saves.values()];
    this.saves.clear();
    for (const save of saves) save();
  });

  saveLater(text: SharedText, save: () => unknown): void {
    this.saves.set(text, save);
    this.retryLater();
  }
}
