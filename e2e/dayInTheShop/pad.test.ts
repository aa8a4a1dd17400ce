/*
 * Registers the day in the shop for a pad.
 */
import { testDayInTheShop } from './road';

testDayInTheShop('pad');
