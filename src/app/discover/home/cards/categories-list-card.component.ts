import { Component } from '@angular/core';

/** The categories that the home tab shows as pictures. */
@Component({ selector: 'categories-list-card', template: '' })
export class CategoriesListCardComponent {}
