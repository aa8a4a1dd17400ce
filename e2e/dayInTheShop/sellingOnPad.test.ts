/*
 * Runs the selling scenario with the pad layout.
 */
import { testSelling } from './selling';

testSelling('pad');
