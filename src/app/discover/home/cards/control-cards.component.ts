import { Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from 'app/core/language/translate.pipe';
import type { ActiveCity } from 'app/location/city.model';

export interface ControlPanel {
  title: string;
  /** The route that a tap opens. */
  page: string;
  /** The file name, without its extension, of the button's animated picture and of its still one. */
  picture: string;
}

const allControlPanels: ControlPanel[] = [
  { title: 'Places', page: 'tabs/tabs/places', picture: 'places' },
  { title: 'Events', page: 'tabs/tabs/events', picture: 'events' },
  { title: 'Zodavur', page: 'zodavur', picture: 'zodavur' },
];

/**
 * The buttons that the home tab shows for a city. The button for events is left out only if the city has a
 * configuration that doesn't include events.
 */
export function controlPanelsOf(city: ActiveCity | null | undefined): ControlPanel[] {
  const hasEvents = !city?.config || city.config.events;
  return allControlPanels.filter(({ title }) => title !== 'Events' || hasEvents);
}

/** The buttons for the places, the events and the influencers of a city. */
@Component({
  selector: 'control-cards',
  imports: [TranslatePipe],
  template: `
    @for (panel of filteredControlPanels(); track panel.title) {
      <button type="button" class="raised" (click)="selected.emit(panel)">
        <picture>
          <source
            media="(prefers-reduced-motion) and (prefers-color-scheme: dark)"
            [srcset]="'assets/vectors/dark/' + panel.picture + '.svg'"
          />
          <source media="(prefers-reduced-motion)" [srcset]="'assets/vectors/' + panel.picture + '.svg'" />
          <source media="(prefers-color-scheme: dark)" [srcset]="'assets/gif/' + panel.picture + '-dark.gif'" />
          <img [src]="'assets/gif/' + panel.picture + '-light.gif'" alt="" />
        </picture>
        {{ 'DISCOVER.PANELS.' + panel.title | translate }}
      </button>
    }
  `,
  styleUrl: './picture-button.scss',
  styles: `
    :host {
      display: flex;
      /* Large text needs more than a third of the row. */
      flex-wrap: wrap;
      gap: var(--zelk-space-2);
    }

    button {
      flex: 1 1 4.25rem;
      /* The title of a picture may need more than a third of a small phone. */
      min-width: min-content;
      padding: var(--zelk-space-2) var(--zelk-space-1) var(--zelk-space-3);
    }

    picture {
      width: 72px;
      height: 72px;
    }
  `,
})
export class ControlCardsComponent {
  readonly city = input<ActiveCity | null>();

  readonly selected = output<ControlPanel>();

  protected readonly filteredControlPanels = computed(() => controlPanelsOf(this.city()));
}
