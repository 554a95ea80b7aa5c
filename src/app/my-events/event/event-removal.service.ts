/*
 * Sends requests to remove the event, whether made directly or through an action sheet, into one
 * stream. The stream deletes the event and leaves the page after a truthy result. With a falsy
 * result the page stays open, and the user can try again.
 */
import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { translate } from 'app/core/language/texts';
import { whenOnView } from 'app/shared/page/when-on-view';
import { Subject, exhaustMap, filter } from 'rxjs';
import { MyEventsService } from '../my-events.service';
import { ShownEvent } from './shown-event.service';

/** Deletes the page's event from the user's events, and then closes the page. Each page has its own instance. */
@Injectable()
export class EventRemoval {
  private readonly actionSheets = inject(ActionSheetController);
  private readonly events = inject(MyEventsService);
  private readonly navigation = inject(NavController);
  private readonly shown = inject(ShownEvent);

  /**
   * While a deletion is running, exhaustMap ignores further removals, so a double tap sends one
   * request.
   */
  private readonly removals = new Subject<void>();
  /**
   * True from the tap until the sheet is dismissed, so that a second tap opens no second sheet.
   */
  private isChoosing = false;

  constructor() {
    this.removals
      .pipe(
        exhaustMap(() => this.events.deleteUserEvent(this.shown.ownEvent()!)),
        filter(Boolean),
        whenOnView(),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.leave());
  }

  remove(): void {
    this.removals.next();
  }

  async showOptions(): Promise<void> {
    if (this.isChoosing) return;
    this.isChoosing = true;
    const sheet = await this.actionSheets.create({
      header: translate('ALERT.options'),
      buttons: [
        { text: translate('ALERT.removeEvent'), role: 'destructive' },
        { text: translate('ALERT.cancel'), role: 'cancel' },
      ],
    });
    await sheet.present();
    const { role } = await sheet.onDidDismiss();
    this.isChoosing = false;
    if (role === 'destructive') this.remove();
  }

  private async leave(): Promise<void> {
    // pop returns false if there is no page to go back to, for example after the page was opened
    // by its URL. Then the list of events opens instead.
    if (!(await this.navigation.pop())) await this.navigation.navigateBack('/tabs/tabs/account/events');
  }
}
