/*
 * Checks that registering an operation's handler or a table's name twice throws at once, with an
 * error that names the duplicate, and does not silently replace the first.
 */
import { answers } from './answers';
import { defineTable } from './core/AccountSet';
import { Dispatcher } from './core/dispatch';
import { ServiceState } from './core/ServiceState';

test('a second handler of an operation is an error', () => {
  const again = answers[0]!;
  expect(() => new Dispatcher(new ServiceState(), [...answers, again])).toThrow(again.operation.id);
});

test('a second table of a name is an error', () => {
  defineTable('twice', () => []);
  expect(() => defineTable('twice', () => [])).toThrow('twice');
});
