import { Component, input } from '@angular/core';
import { SharedModule } from '../shared.module';

/** Short texts, each behind a tick; behind a shield in the list of what a venue does for safety. */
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
