import type { MigrationInterface, QueryRunner } from 'typeorm';

/** Indexes for scans and bills, which look up single rows among a hundred thousand. */
export class update1795000000000 implements MigrationInterface {
  name = 'update1795000000000';

  async up(runner: QueryRunner): Promise<void> {
    await runner.query('CREATE INDEX IF NOT EXISTS "bar_code_barcode" ON "bar_code" ("barcode")');
    await runner.query('CREATE INDEX IF NOT EXISTS "bar_code_style" ON "bar_code" ("styleid")');
    await runner.query('CREATE INDEX IF NOT EXISTS "sku_price_style" ON "sku_price" ("styleId")');
  }

  async down(): Promise<void> {}
}
