/*
 * Opens the phone's routes for four users, one call for each.
 */
import { openSessionRoutes } from './openEveryRoute';

openSessionRoutes('phone', 'provider');
openSessionRoutes('phone', 'deliverer');
openSessionRoutes('phone', 'wms');
openSessionRoutes('phone', 'wmsPro');
