/*
 * Shows the heading "Modals" alone; it takes no inputs and holds no state.
 */
import { Component } from '@angular/core';

@Component({
  selector: 'modals-demo',
  template: `<h2 class="section-title">Modals</h2>`,
})
export class ModalsDemo {}
