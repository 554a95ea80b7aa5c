import { environment } from 'environments/environment';

/** The name by which the backend's functions select their environment. */
export const backendEnv = environment.production ? 'prod' : 'dev';
