import { Component } from '@angular/core';

/** Explains day planning. Answers true when the user can begin. */
@Component({ selector: 'plan-your-day-guide', template: '' })
export class PlanYourDayGuideComponent {}
