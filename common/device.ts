/** Stands in place of the device's identifier when the system gives none. */
export const NO_MACHINE_ID = "unknown";
