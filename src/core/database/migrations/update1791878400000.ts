/*
 * Adds a nullable extra3 to color and size, and clears both sync records, since rows already
 * stored get a value only when loaded again.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';
import { addColumn, forgetSync } from './steps';

export class update1791878400000 implements MigrationInterface {
  name = 'update1791878400000';

  async up(runner: QueryRunner): Promise<void> {
    await addColumn(runner, 'color', 'extra3', 'varchar');
    await addColumn(runner, 'size', 'extra3', 'varchar');
    await forgetSync(runner, 'sc_dict_color', 'sc_dict_size');
  }

  async down(): Promise<void> {}
}
