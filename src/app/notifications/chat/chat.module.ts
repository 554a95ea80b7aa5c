import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PlainPage } from 'app/shared/plain.page';
import { ChatPage } from './list/chat.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: ChatPage },
      { path: 'convo/:id', component: PlainPage, data: { title: 'Chat' } },
    ]),
  ],
})
export class ChatPageModule {}
