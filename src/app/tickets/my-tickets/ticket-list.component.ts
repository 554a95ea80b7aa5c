import { Component, inject, input, output } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { PagedList } from 'app/api/models/paged-list';
import type { Ticket } from 'app/api/models/ticket';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { eventOf, pictureOf } from './ticket-event';
import { TicketPricePipe } from './ticket-price.pipe';

/** Tickets by month, each leading to its code. What is put inside stands below the look of an empty list. */
@Component({
  selector: 'ticket-list',
  imports: [SharedModule, EmojiStateComponent, NextPageComponent, SkeletonListComponent, TicketPricePipe],
  templateUrl: './ticket-list.component.html',
  styleUrls: ['../../shared/lists/heading.scss', '../../shared/lists/row.scss'],
})
export class TicketList {
  private readonly navigation = inject(NavController);

  /** Null until there is an answer. */
  readonly page = input.required<PagedList<Ticket> | null>();

  /** Asks for the next page; with false for the first one, which has failed. */
  readonly needed = output<boolean>();

  protected readonly eventOf = eventOf;
  protected readonly pictureOf = pictureOf;

  protected goToTicket({ id }: Ticket): void {
    void this.navigation.navigateForward(['/tickets', id]);
  }
}
