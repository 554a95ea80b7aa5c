import { environment } from 'environments/environment';

/** A page of the help site: `helpPage('docs/terms-of-service')`. */
export const helpPage = (path: string) => environment.pages.help + path;
