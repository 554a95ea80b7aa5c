import { Injectable } from '@angular/core';

/** Reminders that the phone shows by itself. */
@Injectable({ providedIn: 'root' })
export class LocalPushService {}
