/*
 * Rebuilds size with the additional column internationalSize. The drop takes the rows along, so
 * the table's sync record is cleared to have them all loaded again.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';
import { forgetSync } from './steps';

export class update1758787786210 implements MigrationInterface {
  name = 'update1758787786210';

  async up(runner: QueryRunner): Promise<void> {
    kwlog(`${this.name}: start`);
    if (await runner.hasTable('size')) {
      kwlog(`${this.name}: drop size`);
      await runner.query('DROP TABLE "size"');
    }
    // Apart from internationalSize, the columns are those that update1736762853719 gave the table.
    await runner.query(`CREATE TABLE "size" (
      "id" varchar PRIMARY KEY NOT NULL, "epid" varchar NOT NULL, "sid" varchar NOT NULL, "name" varchar,
      "namepy" varchar, "optime" datetime NOT NULL, "delflag" integer NOT NULL, "parentid" varchar NOT NULL,
      "parenttypeid" integer NOT NULL, "num" integer NOT NULL, "unit" varchar, "code" varchar,
      "internationalSize" varchar)`);
    // The color table is untouched, so its record stays and spares it a full load.
    await forgetSync(runner, 'sc_dict_size');
    kwlog(`${this.name}: end`);
  }

  async down(): Promise<void> {}
}
