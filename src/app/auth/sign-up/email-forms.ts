/*
 * Builds the forms for signing up, logging in and resetting a password, each with its validation
 * rules. The first two work on a signal that the caller passes in, so they share their input if
 * they get the same one. The reset form creates its own.
 */
import { type WritableSignal, signal } from '@angular/core';
import { type SchemaPath, email, form, minLength, readonly, required } from '@angular/forms/signals';

export interface Account {
  email: string;
  password: string;
}

// The messages are translation keys. A validation rule without a message only disables the submit button.

export const signUpForm = (account: WritableSignal<Account>) =>
  form(account, (field) => {
    checkEmail(field.email, 'SIGNUP');
    required(field.password, { message: 'SIGNUP.requiredPassword' });
    // Login has no such rule: "seven77", with 7 characters, is invalid here but valid there.
    minLength(field.password, 8, { message: 'SIGNUP.passwordLength' });
  });

export const loginForm = (account: WritableSignal<Account>) =>
  form(account, (field) => {
    checkEmail(field.email, 'LOGIN');
    required(field.password, { message: 'LOGIN.requiredPassword' });
  });

export const passwordResetForm = () =>
  form(signal({ email: '', password: '', passwordConfirm: '', code: '' }), (field) => {
    // The address is set by code, when a reset code has been sent.
    readonly(field.email);
    required(field.password, { message: 'LOGIN.requiredPassword' });
    required(field.passwordConfirm, { message: 'LOGIN.requiredPassword' });
    required(field.code);
  });

function checkEmail(field: SchemaPath<string>, texts: string): void {
  required(field, { message: `${texts}.requiredEmail` });
  email(field, { message: `${texts}.validateEmail` });
}
