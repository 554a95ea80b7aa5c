import { Component } from '@angular/core';
import { PlainPage } from 'app/shared/plain.page';

/** One event that the user goes to or is invited to. */
@Component({ selector: 'my-event-page', imports: [PlainPage], template: `<plain-page />` })
export class MyEventPage {}
