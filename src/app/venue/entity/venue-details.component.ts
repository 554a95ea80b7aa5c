/*
 * Turns a venue's raw fields into short lists for the folded sections: its social profiles, the
 * vibe of each day and an icon for a nearby station. Entries without data are dropped here, so the
 * template receives complete ones.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Entity, NearbyStation } from 'app/api/models/entity';
import type { DayHours } from 'app/api/models/opening-hours';
import { translate } from 'app/core/language/texts';
import { LinksService } from 'app/core/utils/links.service';
import { valueName } from 'app/search/value-name';
import { SharedModule } from 'app/shared/shared.module';
import { venueTheme } from 'app/shared/venue-theme';
import { PageDetails } from '../details/page-details.component';
import { VenueActionsService } from './venue-actions.service';

const stationIcons: Record<string, string | undefined> = {
  train_station: 'subway-outline',
  bus_stop: 'bus-outline',
  tube_station: 'train-outline',
};

/**
 * The order here is the order of the profiles. `as const` keeps each `network` a literal type, so
 * that it can index `socials`.
 */
const networks = [
  { name: 'Facebook', network: 'facebook' },
  { name: 'Instagram', network: 'instagram' },
  { name: 'Twitter', network: 'twitter' },
  { name: 'TikTok', network: 'tiktok' },
] as const;

/**
 * Closed wins over a vibe: a closed day with a vibe still reads as closed. An open day without one
 * gets the text for all vibes.
 */
const vibeOf = ({ closed, vibe }: DayHours) =>
  closed ? translate('COMMON.closed') : vibe ? valueName(vibe) : translate('ENTITY.allVibes');

/** The details of a venue's page, in sections that unfold. */
@Component({
  selector: 'venue-details',
  imports: [SharedModule, PageDetails],
  templateUrl: './venue-details.component.html',
  styleUrl: '../details/folded-sections.scss',
  styles: `
    ion-note {
      color: var(--zelk-muted);
    }
  `,
})
export class VenueDetails {
  protected readonly actions = inject(VenueActionsService);
  protected readonly links = inject(LinksService);

  readonly venue = input.required<Entity>();

  protected readonly colourTheme = computed(() => venueTheme(this.venue()));
  protected readonly profiles = computed(() =>
    networks.flatMap(({ name, network }) => {
      // A missing or empty handle yields an empty array, which `flatMap` removes: with handles for
      // TikTok and Facebook only, the result is Facebook, then TikTok.
      const handle = this.venue().socials?.[network];
      return handle ? [{ name, network, handle }] : [];
    }),
  );
  /**
   * Spreading null or undefined gives an empty object, so a venue without opening hours yields no
   * days instead of an error.
   */
  protected readonly days = computed(() =>
    Object.entries<DayHours | null>({ ...this.venue().openHours }).flatMap(([title, hours]) =>
      hours ? [{ title, vibe: vibeOf(hours) }] : [],
    ),
  );

  /**
   * Undefined for a station whose type is missing or not in `stationIcons`.
   */
  protected stationIcon = ({ type }: NearbyStation) => stationIcons[type ?? ''];
}
