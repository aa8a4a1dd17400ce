/*
 * Runs the stocking scenario with the pad layout.
 */
import { testStocking } from './stocking';

testStocking('pad');
