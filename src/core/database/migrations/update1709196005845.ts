/*
 * Adds db_device_param, a table of named text values whose primary key allows one row per name.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';

export class update1709196005845 implements MigrationInterface {
  name = 'update1709196005845';

  async up(runner: QueryRunner): Promise<void> {
    await runner.query(`CREATE TABLE IF NOT EXISTS "db_device_param" (
      "name" varchar PRIMARY KEY NOT NULL, "val" varchar NOT NULL, "optime" varchar NOT NULL)`);
  }

  async down(): Promise<void> {}
}
