import { Component } from '@angular/core';

@Component({
  selector: 'search-demo',
  template: `<h2 class="section-title">Search</h2>`,
})
export class SearchDemo {}
