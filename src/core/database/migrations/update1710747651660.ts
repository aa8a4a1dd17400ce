/*
 * Replaces staff with an empty table of the columns below, and clears its sync records so that the
 * next sync loads all staff, not only the changes.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';
import { forgetSync } from './steps';

export class update1710747651660 implements MigrationInterface {
  name = 'update1710747651660';

  async up(runner: QueryRunner): Promise<void> {
    kwlog(`${this.name}: create staff anew`);
    // The old rows go with the table. Migrations share one transaction, so a later failure brings
    // them back.
    await runner.query('DROP TABLE IF EXISTS "staff"');
    await runner.query(`CREATE TABLE "staff" (
      "id" varchar PRIMARY KEY NOT NULL, "name" varchar NOT NULL, "code" varchar NOT NULL, "namepy" varchar,
      "epid" varchar NOT NULL, "optime" datetime NOT NULL, "compid" varchar NOT NULL, "accode" varchar,
      "delflag" integer NOT NULL, "depid" varchar NOT NULL)`);
    // Old files hold the record under the table's name, newer ones under the sync type.
    await forgetSync(runner, 'staff', 'hr_staff');
  }

  async down(): Promise<void> {}
}
