/*
 * Opens the owner's session routes on a pad, with arguments 2 and 2.
 */
import { openSessionRoutes } from './openEveryRoute';

openSessionRoutes('pad', 'owner', 2, 2);
