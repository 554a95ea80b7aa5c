/** True in development builds. Production builds leave out all code that depends on it. */
declare const DEVELOPMENT_TOOLS: boolean;
