/*
 * Runs the selling scenario with the phone layout.
 */
import { testSelling } from './selling';

testSelling('phone');
