import { Component, type OnInit, input } from '@angular/core';

/** A loading animation in the centre of its container: the app's name, blurred letter by letter. */
@Component({
  selector: 'sleek-loader',
  template: `
    @for (letter of letters; track $index) {
      <span [style.animation-delay.s]="$index * 0.2">{{ letter }}</span>
    }
  `,
  styleUrl: './sleek-loader.component.scss',
  host: { 'aria-hidden': 'true' },
})
export class SleekLoaderComponent implements OnInit {
  readonly overrideLetters = input<string[]>();

  protected letters = [...'ZELK TROVANE'];

  ngOnInit(): void {
    const letters = this.overrideLetters();
    if (letters?.length) this.letters = letters;
  }
}
