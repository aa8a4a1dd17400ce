/*
 * Opens the pad's routes for four users, one call for each.
 */
import { openSessionRoutes } from './openEveryRoute';

openSessionRoutes('pad', 'provider');
openSessionRoutes('pad', 'deliverer');
openSessionRoutes('pad', 'wms');
openSessionRoutes('pad', 'wmsPro');
