import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** An influencer and their public lists. */
@Component({
  selector: 'influencer',
  imports: [SharedModule],
  template: ``,
})
export class InfluencerPage {}
