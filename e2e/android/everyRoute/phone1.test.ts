/*
 * Opens the owner's session routes on a phone, with arguments 1 and 2.
 */
import { openSessionRoutes } from './openEveryRoute';

openSessionRoutes('phone', 'owner', 1, 2);
