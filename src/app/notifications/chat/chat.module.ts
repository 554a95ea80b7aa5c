import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PlainPage } from 'app/shared/plain.page';
import { MessengerPage } from './conversation/messenger.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: PlainPage, data: { title: 'Chat' } },
      { path: 'convo/:id', component: MessengerPage },
    ]),
  ],
})
export class ChatPageModule {}
