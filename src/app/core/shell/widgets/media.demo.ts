/*
 * Shows the heading "Media" alone; it takes no inputs and holds no state.
 */
import { Component } from '@angular/core';

@Component({
  selector: 'media-demo',
  template: `<h2 class="section-title">Media</h2>`,
})
export class MediaDemo {}
