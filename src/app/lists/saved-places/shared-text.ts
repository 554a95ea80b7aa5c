import { type WritableSignal, computed } from '@angular/core';

/** What is kept of a text until it is saved. */
export interface UnsavedText {
  typed: string;
  /** The text that the writer has begun with. */
  begun: string;
  /** The lines that they have added, which may have been saved though the answer got lost. */
  sent: string[];
}

/** A text that somebody writes on this phone while friends may write it on theirs. */
export class SharedText {
  /** What the field holds until it is saved. */
  readonly typed = computed(() => this.unsaved()?.typed ?? null);

  /** How often it couldn't be saved since it last was. */
  failures = 0;

  private readonly sent: Set<string>;

  constructor(private readonly unsaved: WritableSignal<UnsavedText | null>) {
    this.sent = new Set(unsaved()?.sent);
  }

  type(text: string, shown: string): void {
    const begun = this.unsaved()?.begun ?? shown;
    // Kept here, a text that was taken back would hide what a friend writes. While it is being saved it has to stay.
    const isTakenBack = text === shown && text === begun;
    this.unsaved.set(isTakenBack ? null : { typed: text, begun, sent: [...this.sent] });
  }

  /**
   * What has to be saved for the writer's text, now that this one is stored: the friend's text with the lines that the
   * writer has changed and, below it, what they have added. A line of their own that they have changed since it was sent
   * isn't a friend's.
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

  /** The writer may have typed on meanwhile, without a friend's lines in view. */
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
