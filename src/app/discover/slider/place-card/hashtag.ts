/** "live music" becomes "#LiveMusic". */
export const hashtag = (tag: string) => `#${tag.split(' ').map(capitalised).join('')}`;

const capitalised = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);
