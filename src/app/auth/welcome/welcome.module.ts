/*
 * Routes both the bare path and a path with one more segment to the welcome page.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { WelcomePage } from './welcome.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: WelcomePage },
      { path: ':type', component: WelcomePage },
    ]),
  ],
})
export class WelcomePageModule {}
