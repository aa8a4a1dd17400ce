/*
 * Loads the contract's modules, collects the operations among their exports and reports those
 * whose key matches no registered answer.
 */
import { readdirSync } from 'node:fs';
import path from 'node:path';
import type { Operation } from '@client/contract/operation';
import { answers } from './answers';
import { operationKey } from './core/dispatch';

const CONTRACT = path.join(__dirname, '../packages/contract');

function operationsIn(value: unknown, name: string): [string, Operation][] {
  if (typeof value !== 'object' || value === null) return [];
  // An idField marks an operation, so the search stops here. Other objects are walked: an export a
  // = { b: operation } yields "a.b".
  if ('idField' in value) return [[name, value as Operation]];
  return Object.entries(value).flatMap(([key, part]) => operationsIn(part, name ? `${name}.${key}` : key));
}

/** The operations of the contract that have no handler, as "name (id)". */
export function unhandledOperations(): string[] {
  const handled = new Set(answers.map(({ operation }) => operationKey(operation)));
  // Test files are left out because requiring them would run their code.
  return readdirSync(CONTRACT, { recursive: true, encoding: 'utf8' })
    .filter((file) => /(?<!\.test)\.ts$/.test(file))
    .flatMap((file) => operationsIn(require(path.join(CONTRACT, file)), ''))
    .filter(([, operation]) => !handled.has(operationKey(operation)))
    .map(([name, { id }]) => `${name} (${id})`);
}
