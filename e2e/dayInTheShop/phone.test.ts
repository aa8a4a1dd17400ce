/*
 * Registers the day in the shop for a phone.
 */
import { testDayInTheShop } from './road';

testDayInTheShop('phone');
