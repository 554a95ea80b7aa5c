import { type WritableSignal, computed } from '@angular/core';

/** A text that the user has typed, but that isn't saved yet. */
export interface UnsavedText {
  typed: string;
  /** The text that was shown when the user began to type. */
  begun: string;
  /** Added lines that were sent to the backend. They may have been saved even if the response was lost. */
  sent: string[];
}

/** A text that the user edits while friends may edit it on their devices. */
export class SharedText {
  /** The typed text. Null if the user has typed nothing that still has to be saved. */
  readonly typed = computed(() => this.unsaved()?.typed ?? null);

  /** The number of failed attempts since the text was last saved. */
  failures = 0;

  private readonly sent: Set<string>;

  constructor(private readonly unsaved: WritableSignal<UnsavedText | null>) {
    this.sent = new Set(unsaved()?.sent);
  }

  type(text: string, shown: string): void {
    const begun = this.unsaved()?.begun ?? shown;
    // If the user has undone all changes, forget the typed text: otherwise, it would hide friends' changes. Exception:
    // a changed text is being saved at the moment. Then the original text has to be saved again afterwards.
    const isTakenBack = text === shown && text === begun;
    this.unsaved.set(isTakenBack ? null : { typed: text, begun, sent: [...this.sent] });
  }

  /**
   * Merges the user's text into `stored`, the text at the backend, which friends may have changed. For example, if the
   * user has added the line "Bread" and a friend the line "Wine", the result contains both.
   */
  joined(own: string, stored: string): string {
    const begun = this.unsaved()?.begun ?? '';
    const [ownLines, begunLines, storedLines] = [own, begun, stored].map(linesOf);
    const added = ownLines.filter((line) => !storedLines.includes(line) && !begunLines.includes(line));
    const latest = (line: string) => {
      const now = ownLines[begunLines.indexOf(line)];
      const isChanged = line && now && !ownLines.includes(line) && added.includes(now);
      return isChanged ? now : line;
    };
    // Remove lines that the user added and sent earlier, but has changed or deleted since.
    const lines = storedLines.map(latest).filter((line) => !this.sent.has(line) || ownLines.includes(line));
    for (const line of added) this.sent.add(line);
    this.note({ sent: [...this.sent] });
    return stored === begun ? own : [...lines, ...added.filter((line) => !lines.includes(line))].join('\n').trim();
  }

  /**
   * Must be called after the user's text was saved. `own` is the text in the user's field, without friends' lines that
   * the field doesn't show yet. The user's next changes are found by comparing the field with it.
   */
  noteSaved(own: string): void {
    this.failures = 0;
    this.note({ begun: own });
  }

  forget(): void {
    this.unsaved.set(null);
  }

  private note(change: Partial<UnsavedText>): void {
    this.unsaved.update((text) => text && { ...text, ...change });
  }
}

const linesOf = (text: string) => text.split('\n');
