/*
 * Opens the owner's session routes on a phone, with arguments 2 and 2.
 */
import { openSessionRoutes } from './openEveryRoute';

openSessionRoutes('phone', 'owner', 2, 2);
