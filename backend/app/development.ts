/** The address of a page server for development, in place of the built pages. */
export const devServer = process.env.TEMBLY_DEV_SERVER || undefined;

/** True while the application is being worked on. */
export const isDev = devServer !== undefined;
