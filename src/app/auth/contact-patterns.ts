import { translate } from 'app/core/language/texts';
import { environment } from 'environments/environment';

const longestPhoneNumber = 16;
const separator = String.raw`[-. \\/]`;
const phonePattern = new RegExp(
  [
    String.raw`^(\(?(00|\+)([1-4]\d\d|[1-9]\d?)\)?${separator}?)?`,
    String.raw`(\(?\d\)?${separator}?)*`,
    String.raw`(${separator}?(#|ext\.?|extension|x)${separator}?\d+)?$`,
  ].join(''),
  'i',
);

const wordPattern = String.raw`[^<>()[\]\\.,;:@"\s]+`;
const emailPattern = new RegExp(
  [
    String.raw`^(${wordPattern}(\.${wordPattern})*|".+")`,
    '@',
    String.raw`(\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,})$`,
  ].join(''),
  'i',
);

/**
 * Whether the text can be a phone number. True also for an empty or unfinished one. The length is checked first,
 * since the pattern would take years for a long text.
 */
export const isPhoneNumber = (text: string) => text.length <= longestPhoneNumber && phonePattern.test(text);

export const isEmail = (text: string) => emailPattern.test(text);

/** The error messages for fields with invalid input. */
export const contactProblems = {
  get email() {
    return translate('CREATE_USER.form.emailInvalid');
  },
  get phone() {
    return translate('CREATE_USER.form.phoneInvalid');
  },
};

/** Whether "Sign in with Apple" has created this address to hide the user's own. */
export const isRelayAddress = (address: string) => address.endsWith(`@${environment.apple.relayDomain}`);
