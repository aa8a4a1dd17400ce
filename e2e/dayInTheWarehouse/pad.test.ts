/*
 * Runs the warehouse scenario with the pad layout.
 */
import { testDayInTheWarehouse } from './testDayInTheWarehouse';

testDayInTheWarehouse('pad');
