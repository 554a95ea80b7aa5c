/** `code` is what records keep, `label` the last part of the text's key. */
export const genders = [
  { code: 'f', label: 'f' },
  { code: 'm', label: 'm' },
  { code: 'nb', label: 'nb' },
  { code: 't', label: 't' },
  { code: 'o', label: 'ns' },
];
