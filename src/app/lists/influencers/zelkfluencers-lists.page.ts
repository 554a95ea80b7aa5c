import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** The public lists of all users, and who makes them. */
@Component({
  selector: 'zelkfluencers-lists-page',
  imports: [SharedModule],
  template: ``,
})
export class ZelkfluencersListsPage {}
