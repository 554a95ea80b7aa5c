/** `code` is saved in records, `label` is the last part of the translation key. */
export const genders = [
  { code: 'f', label: 'f' },
  { code: 'm', label: 'm' },
  { code: 'nb', label: 'nb' },
  { code: 't', label: 't' },
  { code: 'o', label: 'ns' },
];
