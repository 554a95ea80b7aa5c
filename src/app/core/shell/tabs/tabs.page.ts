/*
 * Holds the data for the tab bar: a fixed list of tabs and a signal with the name of the selected
 * one.
 */
import { Component, inject, signal } from '@angular/core';
import { IonIcon, IonLabel, IonTabBar, IonTabButton, IonTabs } from '@ionic/angular';
import { TapticService } from 'app/core/taptic.service';

/** The app's home frame: the tab bar and the tabs' pages. */
@Component({
  selector: 'app-tabs',
  imports: [IonIcon, IonLabel, IonTabBar, IonTabButton, IonTabs],
  templateUrl: './tabs.page.html',
  styleUrl: './tabs.page.scss',
})
export class TabsPage {
  protected readonly taptics = inject(TapticService);
  /**
   * Holds the `name` of a tab, not its label, and starts with the first one.
   */
  protected readonly selected = signal('discover');

  /**
   * Names and labels can differ: `slider` appears as Trending and `account` as Profile. `slider`
   * has no icon, so code that reads `icon` must expect undefined.
   */
  protected readonly tabs = [
    { name: 'discover', label: 'Discover', icon: 'search' },
    { name: 'places', label: 'Places', icon: 'home' },
    { name: 'slider', label: 'Trending' },
    { name: 'events', label: 'Events', icon: 'calendar' },
    { name: 'account', label: 'Profile', icon: 'person' },
  ];
}
