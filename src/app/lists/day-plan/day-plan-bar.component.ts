/*
 * Shows the state of the day plan from the store and writes the user's decisions back to it. The
 * key `planning-day-active` controls whether the bar is visible, and `day-plan-list` holds the
 * chosen places. `finish` hands over to `DayPlanService`, which reads the places from the store
 * itself, while `cancel` drops them after a question. With an empty plan, both just end planning.
 */
import { Component, ElementRef, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';
import { map, of, switchMap, timer } from 'rxjs';
import { counted } from '../counted';
import { DayPlanService } from './day-plan.service';

const delay = 400;

/**
 * Covers the tab bar while the user plans a day. Shows how many places the user has chosen, with buttons to finish or
 * cancel the plan.
 */
@Component({
  selector: 'day-plan-bar',
  imports: [SharedModule],
  templateUrl: './day-plan-bar.component.html',
  styleUrl: './day-plan-bar.component.scss',
})
export class DayPlanBar {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly dayPlan = inject(DayPlanService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  private readonly user = slot(this.store.object$('currentUser'));
  private readonly plan = slot(this.store.object$('day-plan-list'));

  private isAsking = false;

  /**
   * When planning ends, `switchMap` drops a timer that is still running, so the bar can't appear
   * afterwards. Hiding has no delay.
   */
  protected readonly shown = toSignal(
    this.store
      .key$('planning-day-active')
      .pipe(switchMap((planning) => (planning ? timer(delay).pipe(map(() => true)) : of(false)))),
  );

  protected readonly text = computed(() => {
    const count = this.user() && this.plan()?.length;
    // Null or undefined means that there is no user or no plan yet. The loose comparison lets 0
    // through, so a plan whose places were all removed shows "0 places".
    if (count == null) return translate('DAY_PLAN.empty');
    return counted(count, 'place').toLowerCase();
  });

  protected openPlan(): void {
    if (!this.plan()?.length) return;
    // The page around the bar, passed on to the modal. `closest` gives null if there is none,
    // hence the undefined.
    const page = this.element.closest<HTMLElement>('.ion-page') ?? undefined;
    void this.feedback.openModal('day-plan-list-modal', undefined, undefined, page);
  }

  /** Creates a list of the chosen places. If that fails, planning continues. */
  protected async finish(): Promise<void> {
    if (!this.store.getKey('planning-day-active')) return; // a second tap must not create a second list
    if (!this.plan()?.length) return this.discard();
    // Must happen before the `await`: it hides the bar and makes the check above stop a second
    // tap.
    this.store.setKey('planning-day-active', false);
    if (!(await this.dayPlan.createDayPlan())) this.store.setKey('planning-day-active', true);
  }

  protected async cancel(): Promise<void> {
    if (!this.plan()?.length) return this.discard();
    if (this.isAsking) return;
    this.isAsking = true;
    // `finally` also runs if the alert fails, otherwise the button would stay without effect.
    const isWanted = await this.isDiscardWanted().finally(() => (this.isAsking = false));
    if (isWanted) this.discard();
  }

  private isDiscardWanted(): Promise<boolean> {
    const buttons = ['COMMON.yes', 'COMMON.no'].map((key) => translate(key));
    return this.feedback.presentYesNoAlert(
      translate('DAY_PLAN.discard'),
      translate('DAY_PLAN.discardMessage'),
      buttons,
    );
  }

  private discard(): void {
    this.store.setKey('planning-day-active', false);
    this.store.setObject('day-plan-list', null);
  }
}
