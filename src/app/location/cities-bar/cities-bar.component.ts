import { Component, input, output } from '@angular/core';
import type { City } from 'app/api/models/city';
import { SharedModule } from 'app/shared/shared.module';

/** Shows cities as round pictures in one row. A second tap on the same city deselects it and emits null. */
@Component({
  selector: 'cities-bar',
  imports: [SharedModule],
  template: `
    @for (city of cities(); track city.title) {
      <button type="button" [attr.aria-pressed]="marked()?.includes(city.title!)" (click)="select(city)">
        <ion-avatar><img-fade [src]="city.images?.[0] | s3Img: 'cities' : 100" [fallback]="null" /></ion-avatar>
        <span>{{ city.title }}</span>
      </button>
    }
  `,
  styleUrl: './cities-bar.component.scss',
})
export class CitiesBarComponent {
  readonly cities = input.required<City[]>();
  /** Titles of the selected cities, for lists that allow several. */
  readonly marked = input<string[]>();

  readonly citySelected = output<City | null>();

  private last?: string | null;

  protected select(city: City): void {
    const again = city.title === this.last;
    this.last = again ? null : city.title;
    this.citySelected.emit(again ? null : city);
  }
}
