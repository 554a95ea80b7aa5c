/** As a record keeps them, with the last part of their text's key. */
export const genders = [
  { code: 'f', label: 'f' },
  { code: 'm', label: 'm' },
  { code: 'nb', label: 'nb' },
  { code: 't', label: 't' },
  { code: 'o', label: 'ns' },
];
