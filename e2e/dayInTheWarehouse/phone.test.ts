/*
 * Runs the warehouse scenario with the phone layout.
 */
import { testDayInTheWarehouse } from './testDayInTheWarehouse';

testDayInTheWarehouse('phone');
