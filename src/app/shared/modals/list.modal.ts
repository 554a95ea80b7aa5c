import { Component, computed, inject, input } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from '../modal-header/modal-header.component';
import { SharedModule } from '../shared.module';
import { EmptyStateComponent } from '../states/empty-state.component';

/** The fields that the list uses of each record. */
interface Listed {
  id?: string | null;
  title?: string | null;
  images?: string[] | null;
  image?: string | null;
  bookUrl?: string | null;
}

/** A list of records with pictures. Closes with the record that the user picks. */
@Component({
  selector: 'list-modal',
  imports: [SharedModule, EmptyStateComponent, ModalHeader],
  templateUrl: './list.modal.html',
  styleUrl: './list.modal.scss',
})
export class ListModalComponent {
  declare readonly answer: Listed;

  protected readonly feedback = inject(FeedbackService);

  readonly title = input<string>();
  /** A text above the list, as HTML. */
  readonly desc = input<string | null>();
  readonly list = input<Listed[] | null>([]);
  /** Whether the records are shown as rows ("SMALL") or as cards ("LARGE"). */
  readonly size = input<'SMALL' | 'LARGE'>('LARGE');
  /** The record's field that is shown as its text. */
  readonly contentField = input<string>();
  /** Whether the titles and texts are HTML. */
  readonly listIsHtml = input(false);

  /** The part of a picture's address before its file name. */
  readonly imagePrefix = input('');
  /** A file in `assets/image`, for records without a picture. */
  readonly placeholderImage = input('feature-placeholder.jpg');
  readonly hidePlaceholder = input(false);

  readonly showDetail = input(false);
  readonly showViewButton = input(false);

  protected readonly placeholder = computed(() => `assets/image/${this.placeholderImage()}`);

  protected picture(key: string | null | undefined): string | null {
    return key ? this.imagePrefix() + key : null;
  }

  protected content(record: Listed): string {
    const field = this.contentField();
    return field ? ((record as Record<string, string | null | undefined>)[field] ?? '') : '';
  }
}
