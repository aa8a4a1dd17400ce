/*
 * Adds comboFlag to spu, with 0 for existing rows, and clears the dres_style record so that a full
 * load can bring the server's flags.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';
import { addColumn, forgetSync } from './steps';

export class update1791294165000 implements MigrationInterface {
  name = 'update1791294165000';

  async up(runner: QueryRunner): Promise<void> {
    kwlog(`${this.name}: start`);
    await addColumn(runner, 'spu', 'comboFlag', 'integer DEFAULT 0');
    await forgetSync(runner, 'dres_style');
    kwlog(`${this.name}: end`);
  }

  async down(): Promise<void> {}
}
