/*
 * Opens the owner's session routes on a pad, with arguments 1 and 2.
 */
import { openSessionRoutes } from './openEveryRoute';

openSessionRoutes('pad', 'owner', 1, 2);
