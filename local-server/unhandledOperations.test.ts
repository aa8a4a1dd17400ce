/*
 * Fails with the names of the contract operations that lack a handler.
 */
import { unhandledOperations } from './unhandledOperations';

test('every operation of the contract has a handler', () => {
  expect(unhandledOperations()).toEqual([]);
});
