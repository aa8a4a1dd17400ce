/*
 * Runs the sale test shared by the engines in WebKit.
 */
import { testSale } from './sale';
import { openWebKit } from './webkit';

testSale('WebKit', openWebKit);
