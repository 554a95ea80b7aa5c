/*
 * Renders a button for each menu section, emits the section that is tapped, and scrolls the row
 * sideways so that the marked tab sits in the middle. The mark belongs to the parent: a tap
 * changes nothing here until the parent passes a new title.
 */
import { Component, ElementRef, afterRenderEffect, inject, input, output, viewChildren } from '@angular/core';
import type { MenuSection } from 'app/api/models/menu';
import { SharedModule } from 'app/shared/shared.module';

/** A menu's sections as a row of tabs, one of which is marked. */
@Component({
  selector: 'section-tabs',
  imports: [SharedModule],
  template: `
    @for (section of sections(); track $index) {
      <button
        #tab
        type="button"
        tapticClick
        [attr.aria-current]="section.title === marked() ? 'true' : null"
        (click)="choose.emit(section)"
      >
        <span class="circle"><ion-icon name="fast-food-outline" aria-hidden="true" /></span>
        <span>{{ section.title | titleCase }}</span>
      </button>
    }
  `,
  styleUrl: './section-tabs.component.scss',
  host: { class: 'icon-row' },
})
export class SectionTabs {
  readonly sections = input.required<MenuSection[]>();
  /** The title of the marked section. */
  readonly marked = input<string | null>();

  readonly choose = output<MenuSection>();

  private readonly tabs = viewChildren<ElementRef<HTMLElement>>('tab');

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Runs after rendering because it measures the tabs, and again when the tabs, the sections or
    // the mark change.
    afterRenderEffect(() => {
      // If no title matches, the index is -1 and the lookup gives undefined, so the row stays
      // where it is.
      const tab = this.tabs()[this.sections().findIndex(({ title }) => title === this.marked())]?.nativeElement;
      // In a row 300 wide, a tab 80 wide at offset 400 gives 400 - 110 = 290. The browser clamps
      // positions beyond either end.
      if (tab) row.scrollLeft = tab.offsetLeft - (row.clientWidth - tab.offsetWidth) / 2;
    });
  }
}
