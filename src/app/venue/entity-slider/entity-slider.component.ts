import { Component, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { StoreService } from 'app/core/store/store.service';
import { OpenHoursTodayPipe } from 'app/shared/hours/open-hours-today.pipe';
import { placeholderPicture } from 'app/shared/media/media-address';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';

/** A row of cards that open the pages of venues. Shows placeholders until `places` is set. */
@Component({
  selector: 'entity-slider',
  imports: [SharedModule, OpenHoursTodayPipe],
  templateUrl: './entity-slider.component.html',
  styleUrl: './entity-slider.component.scss',
  host: { class: 'picture-row' },
})
export class EntitySliderComponent {
  /** Saves the tapped venue, so that its page can show it at once. */
  protected readonly store = inject(StoreService);

  readonly places = input<Entity[] | null>();
  /** The weekday whose opening hours the cards show; 0 is Sunday. By default, it is today. */
  readonly dayOfWeek = input<number | null>();

  protected readonly stackPage = stackPage(inject(Router));
  protected readonly placeholder = placeholderPicture();
}
