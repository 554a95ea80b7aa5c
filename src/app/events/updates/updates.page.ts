import { Component, type OnInit, inject, input } from '@angular/core';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { pagesOf } from 'app/shared/lists/pages-of';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { PushUpdateService } from './push-update.service';
import { UpdateService } from './update.service';

/** Lists the updates that a venue, a promoter or an event has posted. */
@TrackViewEnter('UpdatesPage')
@Component({
  selector: 'updates',
  imports: [SharedModule, NextPageComponent],
  templateUrl: './updates.page.html',
  styleUrls: ['../../shared/lists/row.scss', './updates.page.scss'],
})
export class UpdatesPage implements OnInit {
  private readonly updates = inject(UpdateService);
  protected readonly opener = inject(PushUpdateService);

  /** The type and the id of the venue, promoter or event: `"entity-42"`. */
  readonly id = input.required<string>();

  protected readonly news = pagesOf((nextToken) => this.updates.fetchUpdates(this.id(), nextToken));

  ngOnInit(): void {
    void this.news.first();
  }
}
