/*
 * Wraps the week's hours in a block that its parent can show and hide through the public `toggle`.
 * While hidden, `week-hours` isn't rendered at all, so each opening creates it anew.
 */
import { Component, input, signal } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { WeekHours } from './week-hours.component';

/** A venue's opening hours for the week. They are hidden until the page calls `toggle`. */
@Component({
  selector: 'open-hours',
  imports: [WeekHours],
  template: `
    @if (!hidden()) {
      <week-hours [venue]="entity()" animate.enter="openHoursHideShow" animate.leave="openHoursHideShow leaving" />
    }
  `,
  styles: `
    :host {
      display: block;
      font-size: var(--zelk-text-small);
      line-height: max(23px, 1.25em); // seven lines fit the 165 px to which the animation unfolds
    }
  `,
})
export class OpenHoursComponent {
  readonly entity = input<Entity | null>();

  /**
   * Starts as true, so the first call of `toggle` shows the hours.
   */
  protected readonly hidden = signal(true);

  toggle(): void {
    this.hidden.update((hidden) => !hidden);
  }
}
