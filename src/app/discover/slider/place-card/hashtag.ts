/** "live music" becomes "#LiveMusic". */
export const hashtag = (tag: string) => `#${tag.replace(/(?:^| )(\S?)/g, (_, first: string) => first.toUpperCase())}`;
