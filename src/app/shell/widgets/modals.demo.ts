/*
 * Opens modals by their selector and shows their answers as toasts. `open` does this for any
 * selector, and `openFeatures` first builds the inputs of a list from the loaded venue and then
 * goes through `open` too. The venue is requested once, when the component is created, while the
 * other data is fixed.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ApiService } from 'app/api/api.service';
import { venuePageQuery } from 'app/api/documents/venues';
import type { Entity } from 'app/api/models/entity';
import type { Modals } from 'app/core/modals';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CheckListComponent } from 'app/shared/lists/check-list.component';
import { SharedModule } from 'app/shared/shared.module';
import { environment } from 'environments/environment';
import type { Observable } from 'rxjs';

const venue = { id: 'venue-the-blue-room', title: 'The Blue Room', city: 'Cape Town' };
const promoter = { id: 'publisher-night-garden', businessName: 'Night Garden Bars' };
const event = {
  id: 'event-piano-after-dark',
  type: 'DEFAULT',
  title: 'Piano After Dark',
  startDate: '2030-03-08T21:00',
  endDate: '2030-03-08T23:30',
};
/**
 * Both times have the same date, so as plain timestamps the end is 20 hours before the start:
 * 02:00 against 22:00. This is the case of an event that runs past midnight.
 */
const pastMidnight = {
  id: 'repeat-event-late-piano',
  type: 'REPEAT',
  title: 'Late Piano',
  startDate: '2030-03-08T22:00',
  endDate: '2030-03-08T02:00',
};

@Component({
  selector: 'modals-demo',
  imports: [SharedModule, CheckListComponent],
  templateUrl: './modals.demo.html',
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ModalsDemo {
  private readonly feedback = inject(FeedbackService);

  /**
   * Undefined until the query answers, because `toSignal` gets no initial value. The cast changes
   * only the type.
   */
  protected readonly venue = toSignal(
    inject(ApiService).runQuery<Entity>(venuePageQuery, { id: venue.id }, 'getEntity', true) as Observable<Entity>,
  );
  /**
   * Covers parents with and without an item, and an item without a parent. The promoter has a
   * `businessName` but no `title`, unlike the venue.
   */
  protected readonly options = [
    { name: 'Venue', type: 'ENTITY', parent: venue },
    { name: 'Promoter', type: 'PUBLISHER', parent: promoter },
    { name: 'Event', type: 'EVENT', parent: venue, item: event },
    { name: 'Repeat event', type: 'REPEAT', parent: promoter, item: pastMidnight },
    { name: 'Event without venue', type: 'EVENT', item: event },
  ];
  protected readonly safety = ['Staff trained in first aid', 'A quiet word at the bar is enough', 'A lit waiting area'];

  protected async open(selector: keyof Modals, properties: object, cssClass?: string): Promise<void> {
    const answer: unknown = await this.feedback.openModal(selector, properties, cssClass);
    // A modal that is closed without an answer shows no toast. A string is shown as it is, and
    // anything else is taken for an object with a `title`.
    if (answer)
      await this.feedback.showToast(typeof answer === 'string' ? answer : (answer as Entity).title!, {
        duration: 2000,
      });
  }

  protected openFeatures(properties: object): void {
    // The venue must have been loaded with its features before this runs, since the assertions
    // check nothing. Spreading makes a new list, so the extra entry, which has no picture, isn't
    // added to the venue itself.
    const list = [...this.venue()!.entityFeatures!, { title: 'Without a picture', description: 'Ask at the bar.' }];
    const imagePrefix = `${environment.aws.s3Url}entities/800/`;
    // `properties` comes last, so a caller can replace any of these inputs, for example the title.
    void this.open(
      'list-modal',
      { title: 'Venue Features', list, contentField: 'description', imagePrefix, ...properties },
      'large-overlay-modal',
    );
  }
}
