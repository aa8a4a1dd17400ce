/*
 * Adds comboFlag to spu where it is missing, and otherwise changes nothing but the log.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';
import { addColumn, forgetSync } from './steps';

/** Some files recorded the earlier migration as done without getting its column. */
export class update1794892800000 implements MigrationInterface {
  name = 'update1794892800000';

  async up(runner: QueryRunner): Promise<void> {
    kwlog(`${this.name}: start`);
    // True only if the column was added just now. A file that had it keeps its sync record and is
    // spared a full load of the styles.
    if (await addColumn(runner, 'spu', 'comboFlag', 'integer DEFAULT 0')) {
      await forgetSync(runner, 'dres_style');
      kwlog(`${this.name}: added the missing comboFlag and cleared the record of dres_style`);
    } else {
      kwlog(`${this.name}: comboFlag is there, no repair needed`);
    }
    kwlog(`${this.name}: end`);
  }

  async down(): Promise<void> {}
}
