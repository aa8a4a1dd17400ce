/** A browser does not report the device's model. */
export const isDuoModel = (): boolean => false;
