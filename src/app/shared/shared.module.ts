import { AsyncPipe, CurrencyPipe, DecimalPipe, NgTemplateOutlet, SlicePipe } from '@angular/common';
import { RouterLink } from '@angular/router';
import { IonAccordion } from '@ionic/angular/ion-accordion';
import { IonAccordionGroup } from '@ionic/angular/ion-accordion-group';
import { IonAvatar } from '@ionic/angular/ion-avatar';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCard } from '@ionic/angular/ion-card';
import { IonCardContent } from '@ionic/angular/ion-card-content';
import { IonCardHeader } from '@ionic/angular/ion-card-header';
import { IonCardSubtitle } from '@ionic/angular/ion-card-subtitle';
import { IonCardTitle } from '@ionic/angular/ion-card-title';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonCol } from '@ionic/angular/ion-col';
import { IonContent } from '@ionic/angular/ion-content';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonGrid } from '@ionic/angular/ion-grid';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { IonInput } from '@ionic/angular/ion-input';
import { IonInputOtp } from '@ionic/angular/ion-input-otp';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemDivider } from '@ionic/angular/ion-item-divider';
import { IonItemGroup } from '@ionic/angular/ion-item-group';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonListHeader } from '@ionic/angular/ion-list-header';
import { IonModal } from '@ionic/angular/ion-modal';
import { IonNote } from '@ionic/angular/ion-note';
import { IonPopover } from '@ionic/angular/ion-popover';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonRange } from '@ionic/angular/ion-range';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonReorder } from '@ionic/angular/ion-reorder';
import { IonReorderGroup } from '@ionic/angular/ion-reorder-group';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { IonRouterLink } from '@ionic/angular/ion-router-link';
import { IonRow } from '@ionic/angular/ion-row';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonText } from '@ionic/angular/ion-text';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonThumbnail } from '@ionic/angular/ion-thumbnail';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from 'app/core/language/translate.pipe';
// The imports below have full paths, not './...', because the compiler copies them into each screen that uses
// `SharedModule`.
import { BrowserModelLinkDirective } from 'app/shared/directives/browser-model-link.directive';
import { IonClickDirective } from 'app/shared/directives/ion-click.directive';
import { KeepsFocusDirective } from 'app/shared/directives/keeps-focus.directive';
import { PageHeadingDirective } from 'app/shared/directives/page-heading.directive';
import { ShowsTapDirective } from 'app/shared/directives/shows-tap.directive';
import { SpinnerNameDirective } from 'app/shared/directives/spinner-name.directive';
import { SpokenNamesDirective } from 'app/shared/directives/spoken-names.directive';
import { StaggeredDirective } from 'app/shared/directives/staggered.directive';
import { TapticClickDirective } from 'app/shared/directives/taptic-click.directive';
import { IonIcon } from 'app/shared/ion-icon.component';
import { NextRowFocusDirective } from 'app/shared/lists/next-row-focus.directive';
import { ReorderKeysDirective } from 'app/shared/lists/reorder-keys.directive';
import { ImgCacheComponent } from 'app/shared/media/img-cache.component';
import { ImgFadeComponent } from 'app/shared/media/img-fade.component';
import { DateTextPipe } from 'app/shared/pipes/date-text.pipe';
import { DayOfWeekPipe } from 'app/shared/pipes/day-of-week.pipe';
import { FriendProfilePicPipe } from 'app/shared/pipes/friend-profile-pic.pipe';
import { PlaceholderImgPipe } from 'app/shared/pipes/placeholder-img.pipe';
import { S3ImgPipe } from 'app/shared/pipes/s3-img.pipe';
import { SearchPipe } from 'app/shared/pipes/search.pipe';
import { TimeAgoPipe } from 'app/shared/pipes/time-ago.pipe';
import { TitleCasePipe } from 'app/shared/pipes/title-case.pipe';
import { TruncatePipe } from 'app/shared/pipes/truncate.pipe';
import { TwoDatesDisplayPipe } from 'app/shared/pipes/two-dates-display.pipe';

/**
 * The components, directives and pipes that nearly every screen uses. This is an array, not an `NgModule`: so a
 * screen's download contains only the parts that the screen's template uses. A screen with a form has to import
 * `FormsModule` itself.
 */
export const SharedModule = [
  AsyncPipe,
  CurrencyPipe,
  DecimalPipe,
  NgTemplateOutlet,
  SlicePipe,
  TitleCasePipe,
  RouterLink,
  TranslatePipe,
  DateTextPipe,
  DayOfWeekPipe,
  FriendProfilePicPipe,
  PlaceholderImgPipe,
  S3ImgPipe,
  SearchPipe,
  TimeAgoPipe,
  TruncatePipe,
  TwoDatesDisplayPipe,
  BrowserModelLinkDirective,
  IonClickDirective,
  KeepsFocusDirective,
  NextRowFocusDirective,
  PageHeadingDirective,
  ReorderKeysDirective,
  ShowsTapDirective,
  SpinnerNameDirective,
  SpokenNamesDirective,
  StaggeredDirective,
  TapticClickDirective,
  ImgCacheComponent,
  ImgFadeComponent,
  IonAccordion,
  IonAccordionGroup,
  IonAvatar,
  IonBackButton,
  IonBadge,
  IonButton,
  IonButtons,
  IonCard,
  IonCardContent,
  IonCardHeader,
  IonCardSubtitle,
  IonCardTitle,
  IonCheckbox,
  IonChip,
  IonCol,
  IonContent,
  IonDatetime,
  IonFab,
  IonFabButton,
  IonFooter,
  IonGrid,
  IonHeader,
  IonIcon,
  IonInfiniteScroll,
  IonInfiniteScrollContent,
  IonInput,
  IonInputOtp,
  IonItem,
  IonItemDivider,
  IonItemGroup,
  IonItemOption,
  IonItemOptions,
  IonItemSliding,
  IonLabel,
  IonList,
  IonListHeader,
  IonModal,
  IonNote,
  IonPopover,
  IonProgressBar,
  IonRadio,
  IonRadioGroup,
  IonRange,
  IonRefresher,
  IonRefresherContent,
  IonReorder,
  IonReorderGroup,
  IonRippleEffect,
  IonRouterLink,
  IonRow,
  IonSearchbar,
  IonSegment,
  IonSegmentButton,
  IonSelect,
  IonSelectOption,
  IonSkeletonText,
  IonSpinner,
  IonText,
  IonTextarea,
  IonThumbnail,
  IonTitle,
  IonToggle,
  IonToolbar,
] as const;
