import { environment } from 'environments/environment';

/** Returns the address of a page on the help site: `helpPage('docs/terms-of-service')`. */
export const helpPage = (path: string) => environment.pages.help + path;
