/*
 * Rebuilds color and size with the columns below. Both are dropped with their rows and created
 * empty, and their sync records are cleared so that the next sync fills them in full.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';
import { forgetSync } from './steps';

export class update1736762853719 implements MigrationInterface {
  name = 'update1736762853719';

  async up(runner: QueryRunner): Promise<void> {
    kwlog(`${this.name}: start`);
    // The first migration creates neither table, so a file may lack them, and a DROP without IF
    // EXISTS would then fail.
    for (const table of ['size', 'color']) {
      if (!(await runner.hasTable(table))) continue;
      await runner.query(`DROP TABLE "${table}"`);
      kwlog(`${this.name}: dropped ${table}`);
    }
    await runner.query(`CREATE TABLE "color" (
      "id" varchar PRIMARY KEY NOT NULL, "epid" varchar NOT NULL, "sid" varchar NOT NULL, "name" varchar,
      "namepy" varchar, "optime" datetime NOT NULL, "delflag" integer NOT NULL, "parentid" varchar NOT NULL,
      "parenttypeid" integer NOT NULL, "rgbcode" varchar, "code" varchar)`);
    await runner.query(`CREATE TABLE "size" (
      "id" varchar PRIMARY KEY NOT NULL, "epid" varchar NOT NULL, "sid" varchar NOT NULL, "name" varchar,
      "namepy" varchar, "optime" datetime NOT NULL, "delflag" integer NOT NULL, "parentid" varchar NOT NULL,
      "parenttypeid" integer NOT NULL, "num" integer NOT NULL, "unit" varchar, "code" varchar)`);
    // Sync records are kept by sync type, not by table name, so 'color' and 'size' would match
    // nothing here.
    await forgetSync(runner, 'sc_dict_color', 'sc_dict_size');
    kwlog(`${this.name}: end`);
  }

  async down(): Promise<void> {}
}
