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
 * Whether the text can be a phone number. Also true for an empty text and an unfinished number. The length is checked
 * first, since matching a long text against the pattern could take forever.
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

/** Whether "Sign in with Apple" created this e-mail address to hide the user's own address. */
export const isRelayAddress = (address: string) => address.endsWith(`@${environment.apple.relayDomain}`);
