/*
 * Maps the empty child path to `QRScanPage`, for the route that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { QRScanPage } from './qr-scan.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: QRScanPage }])] })
export class QRScanPageModule {}
