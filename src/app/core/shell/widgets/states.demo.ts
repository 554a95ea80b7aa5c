/*
 * Shows the heading "States" alone; it takes no inputs and holds no state.
 */
import { Component } from '@angular/core';

@Component({
  selector: 'states-demo',
  template: `<h2 class="section-title">States</h2>`,
})
export class StatesDemo {}
