import { Component } from '@angular/core';

/** Lays confetti over the screen when there is something to celebrate. */
@Component({ selector: 'celebrate', template: '' })
export class CelebrateComponent {}
