/*
 * Shows the intro page at the empty path below the module's own route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { WhatIsZelkPage } from './what-is-zelk.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: WhatIsZelkPage }])] })
export class WhatIsZelkPageModule {}
