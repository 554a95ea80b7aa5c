export const isDarkMode = () => matchMedia('(prefers-color-scheme: dark)').matches;
