/*
 * Loads the menu once in ngOnInit and derives the list from two signals: menu, and term, which
 * narrows the sections through findInMenu. The marked section, sectionTitle, is set by loading, by
 * choosing a section, by scrolling and by searching, and isFollowing decides whether scrolling may
 * change it. If no sections come back, giveUp waits for ionViewDidEnter, then closes the page and
 * explains why in a toast.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  type OnInit,
  afterRenderEffect,
  computed,
  inject,
  input,
  signal,
  viewChild,
  viewChildren,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import type { MenuItem, MenuSection } from 'app/api/models/menu';
import { translate } from 'app/core/language/texts';
import { ErrorHandlerService } from 'app/core/logging/error-handler.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { isMotionReduced } from 'app/shared/reduced-motion';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { findInMenu } from './find-in-menu';
import type { MenuParentType } from './menu.service';
import { PricePipe } from './price.pipe';
import { type PublishedMenu, PublishedMenuService } from './published-menu.service';
import { sectionInView } from './section-in-view';
import { SectionTabs } from './section-tabs.component';

/** Shows the menu of a venue or an event. All sections are in one list, which can be searched. */
@Component({
  selector: 'menu-page',
  imports: [SharedModule, EmptyStateComponent, ModalHeader, PricePipe, SectionTabs, SkeletonListComponent],
  templateUrl: './menu.page.html',
  styleUrl: './menu.page.scss',
})
export class MenuPage implements OnInit {
  private readonly menus = inject(PublishedMenuService);
  private readonly errors = inject(ErrorHandlerService);
  private readonly feedback = inject(FeedbackService);
  private readonly destroyRef = inject(DestroyRef);

  readonly parent = input.required<{ id?: string }>();
  readonly parentType = input<MenuParentType>();

  private readonly content = viewChild.required(IonContent);
  private readonly searchField = viewChild(IonSearchbar);
  /**
   * Must match sections in number and order, since toggleSection and followScrolling use an index
   * of one list in the other.
   */
  private readonly blocks = viewChildren<ElementRef<HTMLElement>>('block');

  /**
   * Stays null while the menu loads, and also if it turns out to have no sections.
   */
  protected readonly menu = signal<PublishedMenu | null>(null);
  protected readonly currency = computed(() => this.menu()?.publisher?.currency);
  /** The search term; null while the search is closed. */
  protected readonly term = signal<string | null>(null);
  /**
   * With a term, findInMenu makes new section objects. toggleSection looks a section up by
   * reference, so it must be given one from the current value.
   */
  protected readonly sections = computed(() => findInMenu(this.menu()?.sections ?? [], this.term()));
  protected readonly sectionTitle = signal<string | null | undefined>(null);

  /**
   * Whether the marked section follows the scroll position. False after a section was chosen, until the user scrolls
   * by hand.
   */
  private isFollowing = true;
  /**
   * Declared before entered, whose executor assigns it at once, while the fields are being
   * initialised.
   */
  private enter!: () => void;
  private readonly entered = new Promise<void>((resolve) => (this.enter = resolve));

  constructor() {
    // searchField is read before the await, so the effect tracks it and runs again when the search
    // bar appears. While there is no bar, nothing gets the focus.
    afterRenderEffect(async () => (await this.searchField()?.getInputElement())?.focus());
  }

  async ngOnInit(): Promise<void> {
    const menu = await this.menus.getMenu(this.parent().id!, this.parentType());
    if (menu?.sections?.length) {
      this.menu.set(menu);
      this.sectionTitle.set(menu.sections[0].title);
    } else {
      await this.giveUp(menu);
    }
  }

  /**
   * Ionic calls this after the opening transition; it lets a waiting giveUp go on.
   */
  ionViewDidEnter(): void {
    this.enter();
  }

  protected toggleSection(section: MenuSection): void {
    // Turned off before the scrolling starts: a smooth scroll passes other sections on its way,
    // and followScrolling would mark each of them in turn.
    this.isFollowing = false;
    this.sectionTitle.set(section.title);
    const block = this.blocks()[this.sections().indexOf(section)].nativeElement;
    block.scrollIntoView({ behavior: isMotionReduced() ? 'auto' : 'smooth' });
  }

  protected followByHand(): void {
    this.isFollowing = true;
  }

  protected async followScrolling(): Promise<void> {
    if (!this.isFollowing) return;
    const position = await this.content().getScrollElement();
    const tops = this.blocks().map(({ nativeElement }) => nativeElement.offsetTop);
    // A search without results leaves no sections, so the title becomes undefined and no section
    // is marked.
    this.sectionTitle.set(this.sections()[sectionInView(tops, position)]?.title);
  }

  /** Shows the items that match the term, from the top. Null closes the search. */
  protected search(term: string | null): void {
    // Set first, because sections is computed from it: the next line then reads the first section
    // of the new result.
    this.term.set(term);
    this.sectionTitle.set(this.sections()[0]?.title);
    void this.content().scrollToTop();
  }

  protected openItemModal(item: MenuItem): void {
    const properties = { item, currency: this.currency() };
    void this.feedback.openModal('menu-modal', properties, 'auto-height grow-shrink-modal');
  }

  /** Closes the page if there is nothing to show. Waits until it has opened, since it can't be closed before. */
  private async giveUp(menu: PublishedMenu | null): Promise<void> {
    await this.entered;
    // The page may have been closed during the wait. Then there is nothing left to close, and no
    // toast is shown.
    if (this.destroyRef.destroyed) return;
    await this.feedback.closeModal();
    // An empty list of sections means that the menu was read but has no content. Null, or a menu
    // without the list, such as the {} that getMenu returns after a failure, counts as unreadable
    // and is reported to the error handler as well.
    const isEmpty = !!menu?.sections;
    const notReady = translate('ENTITY.MENU.notReady');
    if (!isEmpty) void this.errors.handleError(new Error('The menu could not be read'), notReady);
    await this.feedback.showToast(notReady, {
      duration: 3000,
      header: translate(isEmpty ? 'ENTITY.MENU.empty' : 'COMMON.oooops'),
    });
  }
}
