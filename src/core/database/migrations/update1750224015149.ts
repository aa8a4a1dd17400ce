/*
 * Adds a nullable shopBit to spu without clearing a sync record, so existing rows hold null until
 * they are written again.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';
import { addColumn } from './steps';

export class update1750224015149 implements MigrationInterface {
  name = 'update1750224015149';

  async up(runner: QueryRunner): Promise<void> {
    await addColumn(runner, 'spu', 'shopBit', 'integer');
  }

  async down(): Promise<void> {}
}
