/** True in development builds; a production build leaves the code behind it out. */
declare const DEVELOPMENT_TOOLS: boolean;
