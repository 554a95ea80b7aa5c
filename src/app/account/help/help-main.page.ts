/*
 * Lists the help topics and opens the pages for contacting and following the team. The topics
 * aren't passed from the service to the page directly: HelpService writes them to the store, and
 * the page reads them from there. A failure is kept in the service's signal, which decides whether
 * another attempt is scheduled. Tapping a topic hands it to the section page through the same
 * service instance.
 */
import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { HelpTopic } from 'app/api/models/help-topic';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { helpPage } from 'app/core/utils/help-site';
import { LinksService } from 'app/core/utils/links.service';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { environment } from 'environments/environment';
import { HelpService, inOrder } from './help.service';
import { MessageZelkDirective } from './message-zelk.directive';

/** The help topics, and the ways to contact and follow the team behind the app. */
@Component({
  selector: 'help-main-page',
  imports: [SharedModule, ErrorTypeComponent, LargeTitle, LinkRow, MessageZelkDirective, SkeletonListComponent],
  templateUrl: './help-main.page.html',
  styleUrls: ['../../shared/lists/heading.scss', '../../shared/page/large-title.scss', './help-main.page.scss'],
})
export class HelpMainPage {
  private readonly links = inject(LinksService);
  private readonly navigation = inject(NavController);
  protected readonly help = inject(HelpService);

  private readonly guides = slot(inject(StoreService).list$('helpGuides'));
  /**
   * Stays undefined until the store has a list, which differs from an empty array, the result for
   * a list without topics.
   */
  protected readonly topics = computed(() => this.guides() && inOrder(this.guides()?.items));
  private readonly readLater = injectRetry(() => this.readTopics());

  constructor() {
    // Topics that are already in the store are shown without a new request.
    if (!this.guides()) this.showTopics();
  }

  protected showTopics(): void {
    // Clears the earlier failure first, so that it isn't still set while the new request runs.
    this.help.failure.set(null);
    void this.readTopics();
  }

  protected selectTopic(topic: HelpTopic): void {
    // Has to come before the navigation, because the route's guard sends the user back to the list
    // if no topic is selected.
    this.help.section.set(topic);
    void this.navigation.navigateForward('/help/section');
  }

  protected openHelpCenter(): void {
    void this.links.openBrowser(helpPage('app'));
  }

  protected openBlog(): void {
    void this.links.openBrowser(environment.pages.blog, true);
  }

  protected goToZelk(): void {
    void this.links.openBrowser(environment.pages.website);
  }

  protected openSocial(network: keyof typeof environment.socialAccounts): void {
    void this.links.openSocialLink(environment.socialAccounts[network], network);
  }

  private async readTopics(): Promise<void> {
    await this.help.fecthHelp();
    // The service doesn't throw for a failed request but sets this signal before its promise
    // resolves, so it is up to date here.
    if (this.help.failure()) this.readLater();
  }
}
