import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** Finds an influencer by name or handle. */
@Component({
  selector: 'zelkfluencer-search',
  imports: [SharedModule],
  template: ``,
})
export class ZelkfluencerSearchComponent {}
