import { Component, input } from '@angular/core';
import { SharedModule } from '../shared.module';

/** A list of short texts, each with a tick. In the list of a venue's safety measures, each has a shield. */
@Component({
  selector: 'check-list',
  imports: [SharedModule],
  template: `
    <h2 class="section-title">{{ title() | titleCase }}</h2>
    <hr />
    <ul [class.safety]="type() === 'SAFETY'">
      @for (item of items(); track $index) {
        <li>
          <ion-icon
            [name]="type() === 'SAFETY' ? 'shield-checkmark-outline' : 'checkmark-outline'"
            aria-hidden="true"
          />
          {{ item }}
        </li>
      }
    </ul>
  `,
  styleUrl: './check-list.component.scss',
})
export class CheckListComponent {
  readonly title = input<string | null>();
  readonly items = input<string[] | null>();
  readonly type = input<'SAFETY'>();
}
