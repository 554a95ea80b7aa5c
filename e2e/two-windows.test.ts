import { deepEqual } from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { useApp } from './app.ts';

const app = useApp();

/** Opens the app as one of Ann's phones, and waits until it is registered for pushes. */
async function openPhone(phone: Page, address: string): Promise<void> {
  const registered = phone.waitForResponse((answer) =>
    /updateUser\(.*"pushTokens"/s.test(answer.request().postData() ?? ''),
  );
  await phone.goto(address);
  await registered;
}

/**
 * Goes back a page and opens the profile. Returns the text of the "Chats" badge in an array, which is empty if there is
 * no badge.
 */
async function unreadChats(phone: Page): Promise<string[]> {
  await phone.goBack();
  await phone.getByRole('tab', { name: 'Profile' }).tap();
  const row = phone.locator('ion-item', { hasText: 'Chats' });
  await row.waitFor();
  return row.locator('ion-badge').allTextContents();
}

test('shows a venue’s reply on both devices, and no "Chats" badge where the conversation is open', async () => {
  const { page: phone } = app;
  const venue = 'https://zelk-trovane.example/share/place?id=venue-the-blue-room';
  await openPhone(phone, `/?user=ann&device=ios&open=${venue}`);
  // The "tablet" is a second window of the same browser. It shares the session, so Ann is signed in there, too.
  const tablet = await phone.context().newPage();
  await openPhone(tablet, '/tabs?device=android');

  await phone.getByRole('button', { name: 'Contact' }).tap();
  await phone.locator('contact-modal').getByRole('button', { name: 'Message' }).tap();
  await phone.locator('ion-modal message').getByRole('textbox').fill('Is Inez playing tonight?');
  await phone.locator('ion-modal message').getByRole('button', { name: 'Send' }).tap();

  const answer = 'Hello! We are behind the bar';
  const arrives = phone.locator('ion-toast', { hasText: answer }).waitFor();
  await tablet.locator('ion-toast', { hasText: answer }).getByRole('button', { name: 'Go' }).tap();
  await arrives;
  await tablet.locator('chat-bubble', { hasText: 'Is Inez playing tonight?' }).waitFor();
  await tablet.locator('chat-bubble', { hasText: answer }).waitFor();

  deepEqual([await unreadChats(tablet), await unreadChats(phone)], [[], ['1']]);
});
