import { Component, output } from '@angular/core';
import { SharedModule } from '../shared.module';

/** The share and options buttons in the corner of a page. Buttons inside `<page-controls>` appear between them. */
@Component({
  selector: 'page-controls',
  imports: [SharedModule],
  template: `
    <button type="button" [attr.aria-label]="'COMMON.share' | translate" (click)="share.emit()">
      <ion-icon name="share-social-outline" aria-hidden="true" />
    </button>
    <ng-content />
    <button type="button" [attr.aria-label]="'COMMON.options' | translate" (click)="options.emit()">
      <ion-icon name="ellipsis-horizontal" aria-hidden="true" />
    </button>
  `,
  styleUrl: './page-controls.scss',
})
export class PageControls {
  readonly share = output();
  readonly options = output();
}
