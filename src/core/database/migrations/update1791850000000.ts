/*
 * Changes no table: it only clears the dres_style record, so that the next sync loads all styles.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';
import { forgetSync } from './steps';

export class update1791850000000 implements MigrationInterface {
  name = 'update1791850000000';

  async up(runner: QueryRunner): Promise<void> {
    await forgetSync(runner, 'dres_style');
  }

  async down(): Promise<void> {}
}
