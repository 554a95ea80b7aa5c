import { environment } from 'environments/environment';

/** What the backend's functions call the environment that they shall work in. */
export const backendEnv = environment.production ? 'prod' : 'dev';
