import { Component, inject } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import { ListTitle } from './list-title';
import { injectNewPhoto } from '../new-photo';
import { ShownList } from '../shown-list';

/** The list's picture, with its title. */
@Component({
  selector: 'list-cover',
  imports: [SharedModule],
  templateUrl: './list-cover.component.html',
  styleUrl: './list-cover.component.scss',
})
export class ListCover {
  protected readonly newPhoto = injectNewPhoto();
  protected readonly shown = inject(ShownList);
  protected readonly title = inject(ListTitle);

  protected async changeImage(): Promise<void> {
    const photo = await this.newPhoto.choose(this.shown.list()!);
    if (!photo) return;
    const cover = { headerImg: photo, mainImage: photo, imgType: 'zelk-lists' };
    await this.shown.follow(async (list) => ({ ...list, ...cover }));
  }
}
