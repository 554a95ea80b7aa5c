/*
 * Routes the empty path to `ChatPage` and `convo/:id` to `MessengerPage`, both relative to the
 * parent route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { MessengerPage } from './conversation/messenger.page';
import { ChatPage } from './list/chat.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: ChatPage },
      { path: 'convo/:id', component: MessengerPage },
    ]),
  ],
})
export class ChatPageModule {}
