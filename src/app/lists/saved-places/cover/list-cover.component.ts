/*
 * Shows the cover of the list on the page and lets its picture be replaced. The upload service is
 * created for each cover, whereas the list and its title come from providers further up and are
 * shared with them.
 */
import { Component, inject } from '@angular/core';
import { counted } from 'app/lists/counted';
import { SharedModule } from 'app/shared/shared.module';
import { ListPhotosService } from '../list-photos.service';
import { ShownList } from '../shown-list';
import { ListTitle } from './list-title';

/** The list's picture, with its title. */
@Component({
  selector: 'list-cover',
  imports: [SharedModule],
  providers: [ListPhotosService],
  templateUrl: './list-cover.component.html',
  styleUrl: './list-cover.component.scss',
})
export class ListCover {
  protected readonly photos = inject(ListPhotosService);
  protected readonly shown = inject(ShownList);
  protected readonly title = inject(ListTitle);

  protected readonly counted = counted;

  protected async changeImage(): Promise<void> {
    const photo = await this.photos.uploadImage(this.shown.list()!);
    if (!photo) return;
    const cover = { headerImg: photo, mainImage: photo, imgType: 'zelk-lists' };
    // Adds the picture to the list that `follow` passes in, not to the one read before the upload,
    // which may have changed in the meantime.
    await this.shown.follow(async (list) => ({ ...list, ...cover }));
  }
}
