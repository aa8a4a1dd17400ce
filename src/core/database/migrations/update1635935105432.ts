/*
 * Adds the table sku_price, in which the shop and the prices may be null, while the ids of SKU and
 * style, epid and the created and updated fields are required.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';

export class update1635935105432 implements MigrationInterface {
  name = 'update1635935105432';

  async up(runner: QueryRunner): Promise<void> {
    kwlog(`${this.name}: create sku_price`);
    // A file that already has the table keeps it with its rows, and the migration still counts as
    // done.
    await runner.query(`CREATE TABLE IF NOT EXISTS "sku_price" (
      "id" varchar PRIMARY KEY NOT NULL, "skuId" varchar NOT NULL, "styleId" varchar NOT NULL, "shopId" varchar,
      "purPrice" varchar, "stdPrice1" varchar, "stdPrice2" varchar, "stdPrice3" varchar, "stdPrice4" varchar,
      "stdPrice5" varchar, "epid" varchar NOT NULL, "createdBy" varchar NOT NULL, "createdDate" varchar NOT NULL,
      "updatedBy" varchar NOT NULL, "updatedDate" varchar NOT NULL)`);
  }

  async down(): Promise<void> {}
}
