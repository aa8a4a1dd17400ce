import { Listeners } from '../Listeners';

/** Tells a control that holds typed input of its own to hand it over, because the scanned code may change the page. */
export const beforeCode = new Listeners();
