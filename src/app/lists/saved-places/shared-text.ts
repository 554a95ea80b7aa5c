import { type WritableSignal, computed } from '@angular/core';

/** A text that isn't saved yet. */
export interface UnsavedText {
  typed: string;
  /** The text that was shown when the user began to type. */
  begun: string;
  /** Lines that the user has added and sent. They may have been saved even if the response was lost. */
  sent: string[];
}

/** A text that the user edits while friends may edit it on their devices. */
export class SharedText {
  /** The typed text; null if nothing is unsaved. */
  readonly typed = computed(() => this.unsaved()?.typed ?? null);

  /** The number of failed attempts since the text was last saved. */
  failures = 0;

  private readonly sent: Set<string>;

  constructor(private readonly unsaved: WritableSignal<UnsavedText | null>) {
    this.sent = new Set(unsaved()?.sent);
  }

  type(text: string, shown: string): void {
    const begun = this.unsaved()?.begun ?? shown;
    // If the user has undone the change, forget it: otherwise it would hide a friend's text. It has to stay while it
    // is being saved.
    const isTakenBack = text === shown && text === begun;
    this.unsaved.set(isTakenBack ? null : { typed: text, begun, sent: [...this.sent] });
  }

  /**
   * Merges the user's text with the text that is `stored` now. The result is the friend's text with the lines that
   * the user has changed and, below it, the lines that the user has added. A line that the user has sent and changed
   * since then doesn't count as a friend's.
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
    const lines = storedLines.map(latest).filter((line) => !this.sent.has(line) || ownLines.includes(line));
    for (const line of added) this.sent.add(line);
    this.note({ sent: [...this.sent] });
    return stored === begun ? own : [...lines, ...added.filter((line) => !lines.includes(line))].join('\n').trim();
  }

  /**
   * Notes that the user's text was saved. Further typing is compared with this text, since the field doesn't show a
   * friend's lines yet.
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
