export { environment } from './environment.production';
