/*
 * Runs the sale test shared by the engines in Firefox.
 */
import { openFirefox } from './firefox';
import { testSale } from './sale';

testSale('Firefox', openFirefox);
