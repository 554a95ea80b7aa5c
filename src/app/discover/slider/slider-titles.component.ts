import { Component, ElementRef, afterRenderEffect, inject } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import { SliderList } from './slider-list';
import { nameOf } from './slider-topic';

/** The row of titles over the venues, with which the user chooses a topic. */
@Component({
  selector: 'slider-titles',
  imports: [SharedModule],
  template: `
    @for (topic of list.sliderTopics(); track topic.id) {
      <button
        type="button"
        tapticClick
        [attr.aria-pressed]="topic === list.topicSelected()"
        (click)="list.selectTopic(topic)"
      >
        {{ nameOf(topic) }}
      </button>
    }
    <button type="button" tapticClick [attr.aria-pressed]="list.isTrending()" (click)="list.resetFilters()">
      {{ 'DISCOVER.trending' | translate }}
    </button>
  `,
  styleUrl: './slider-titles.component.scss',
})
export class SliderTitlesComponent {
  protected readonly list = inject(SliderList);
  protected readonly nameOf = nameOf;

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect((onCleanup) => {
      this.list.sliderTopics();
      this.list.topicSelected();
      const title = row.querySelector<HTMLElement>('[aria-pressed=true], :last-child')!;
      // Scroll to the selected title whenever the row's width changes: a hidden row has no width and can't scroll, and
      // turning the phone changes the width.
      let width = 0;
      const observer = new ResizeObserver(() => {
        if (!row.clientWidth || row.clientWidth === width) return;
        width = row.clientWidth;
        row.scrollLeft = title.offsetLeft + (title.offsetWidth - width) / 2;
      });
      observer.observe(row);
      onCleanup(() => observer.disconnect());
    });
  }
}
