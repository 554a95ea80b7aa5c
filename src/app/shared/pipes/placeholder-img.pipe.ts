import { Pipe, type PipeTransform } from '@angular/core';
import { isDarkMode } from 'app/core/device/color-scheme';

/** The address of one of the app's illustrations: `'empty' | placeholderImg`. */
@Pipe({ name: 'placeholderImg' })
export class PlaceholderImgPipe implements PipeTransform {
  transform(name: string): string {
    return `assets/vectors/${isDarkMode() ? 'dark/' : ''}${name}.svg`;
  }
}
