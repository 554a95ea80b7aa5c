import { Injectable, type WritableSignal, signal } from '@angular/core';

/**
 * What the user has typed or chosen in a form, by what it is about: `text = inject(Unsent).of('feedback', '')`. It is
 * there again when the form has closed and opens anew; whoever has sent it empties it. Signing out starts the app
 * anew, so no other user sees it.
 */
@Injectable({ providedIn: 'root' })
export class Unsent {
  private readonly contents = new Map<string, WritableSignal<unknown>>();

  of<T>(subject: string, empty: T): WritableSignal<T> {
    const content = this.contents.get(subject) ?? signal<unknown>(empty);
    this.contents.set(subject, content);
    return content as WritableSignal<T>;
  }
}
