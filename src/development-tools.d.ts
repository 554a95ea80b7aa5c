/** Whether this is a development build. Production builds leave out all code that depends on it. */
declare const DEVELOPMENT_TOOLS: boolean;
