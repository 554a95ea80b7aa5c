/*
 * Leads through the intro pictures and then on into the app. `index` is the current slide; moving
 * past the last one does the same as skipping. Leaving restores the status bar, and destroying the
 * page records that the intro was shown.
 */
import { Component, type OnDestroy, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { preferences } from 'app/core/device/preferences';
import { afterFirstContent, firstContentShown } from 'app/core/first-content';
import { StoreService } from 'app/core/store/store.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { SharedModule } from 'app/shared/shared.module';

/** The intro slides, which show in four pictures what the app is for. */
@Component({
  selector: 'app-what-is-zelk',
  imports: [SharedModule, Carousel, CarouselSlide],
  templateUrl: './what-is-zelk.page.html',
  styleUrl: './what-is-zelk.page.scss',
})
export class WhatIsZelkPage implements OnDestroy {
  private readonly navigation = inject(NavController);
  private readonly phone = inject(PhoneService);
  private readonly store = inject(StoreService);

  /**
   * Shown in this order, which isn't that of the file names.
   */
  protected readonly images = ['0.jpg', '1.jpg', '3.jpg', '2.jpg'];
  protected readonly index = signal(0);
  /** Whether to load all pictures. At first, only the first one loads, so that it appears sooner. */
  protected readonly othersLoad = signal(false);
  protected readonly firstContentShown = firstContentShown;

  /**
   * The page opens without waiting for the other pictures.
   */
  constructor() {
    this.phone.setStatusBarStyle('to the bottom');
    void afterFirstContent().then(() => this.othersLoad.set(true));
  }

  ionViewWillLeave(): void {
    this.phone.setStatusBarStyle();
  }

  /**
   * Runs however the user leaves, by skipping or from the last slide. Signing in a demo user keeps
   * this key.
   */
  ngOnDestroy(): void {
    void preferences.set('main-guide-shown', new Date().toISOString());
  }

  /**
   * Starts a new navigation stack, so that going back doesn't return to the intro.
   */
  protected skip(): void {
    const next = this.store.getKey('authenticated') ? 'tabs/tabs/discover' : 'welcome';
    void this.navigation.navigateRoot(next, { animated: true, animationDirection: 'forward' });
  }

  /**
   * With four pictures the index stops at 3; the next tap leaves.
   */
  protected next(): void {
    if (this.index() < this.images.length - 1) this.index.update((index) => index + 1);
    else this.skip();
  }
}
