import { environment } from 'environments/environment';

/** The environment's name, which tells the backend's functions whether to use production or development data. */
export const backendEnv = environment.production ? 'prod' : 'dev';
