import { Component } from '@angular/core';

/** A map that leads to the places around the user; the page handles the tap. */
@Component({ selector: 'around-me-card', template: '' })
export class AroundMeCardComponent {}
