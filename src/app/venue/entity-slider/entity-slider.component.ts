import { Component, inject, input } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { StoreService } from 'app/core/store/store.service';
import { placeholderPicture } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { OpenHoursTodayPipe } from '../hours/open-hours-today.pipe';

/** A row of venues that lead to their pages. Without a list it shows that they are on their way. */
@Component({
  selector: 'entity-slider',
  imports: [SharedModule, OpenHoursTodayPipe],
  templateUrl: './entity-slider.component.html',
  styleUrl: './entity-slider.component.scss',
  host: { class: 'picture-row' },
})
export class EntitySliderComponent {
  /** The page of a venue begins with what is known here. */
  protected readonly store = inject(StoreService);

  readonly places = input<Entity[] | null>();
  /** The day whose hours the cards show, 0 is Sunday; without it today. */
  readonly dayOfWeek = input<number | null>();

  /** Counts the venues that lead from one to the next: who comes to one again opens a page of its own. */
  protected readonly stackPage = Number(inject(ActivatedRoute).snapshot.paramMap.get('stackPage')) + 1;
  protected readonly placeholder = placeholderPicture();
}
