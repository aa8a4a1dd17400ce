/*
 * Runs the stocking scenario with the phone layout.
 */
import { testStocking } from './stocking';

testStocking('phone');
