import { Component } from '@angular/core';
import { PlainPage } from 'app/shared/plain.page';

/** The events that the user goes to, and beside them the tickets. */
@Component({ selector: 'my-events', imports: [PlainPage], template: `<plain-page />` })
export class MyEventsPage {}
