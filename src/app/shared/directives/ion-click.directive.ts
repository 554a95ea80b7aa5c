import { Directive } from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { Subject, debounceTime } from 'rxjs';

/** Debounces taps, so that several quick ones count as one: `<ion-button ionClick (debounceClick)="send()">`. */
@Directive({ selector: '[ionClick]', host: { '(click)': 'debounce($event)' } })
export class IonClickDirective {
  private readonly clicks = new Subject<Event>();

  readonly debounceClick = outputFromObservable(this.clicks.pipe(debounceTime(350)));

  protected debounce(click: Event): void {
    click.preventDefault();
    click.stopPropagation();
    this.clicks.next(click);
  }
}
