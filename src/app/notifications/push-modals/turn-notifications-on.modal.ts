import { Component } from '@angular/core';

/** Leads whoever has refused notifications to the phone's settings. */
@Component({ selector: 'turn-notifications-on-modal', template: '' })
export class TurnNotificationsOnModalComponent {}
