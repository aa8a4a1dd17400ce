/*
 * Brings a database file to the baseline schema that later migrations alter. One object maps table
 * names to column definitions, and a loop turns each entry into a CREATE TABLE IF NOT EXISTS
 * statement. A file that already has some of the tables keeps them with their rows. Their columns
 * aren't compared with the definitions here, so a table that differs stays as it is.
 */
import type { MigrationInterface, QueryRunner } from 'typeorm';

/**
 * Joins the names into nullable text columns: 'name' and 'code' give "name" varchar, "code"
 * varchar. There is no comma at either end, so the surrounding text has to supply them.
 */
const varchar = (...names: string[]) => names.map((name) => `"${name}" varchar`).join(', ');

/** Creates the tables that predate the first migration, unless they exist. */
export class update1600000000000 implements MigrationInterface {
  /**
   * TypeORM records a finished migration under this name and reads its timestamp from the last 13
   * digits. Under another name it would run again on files that already had it.
   */
  name = 'update1600000000000';

  async up(runner: QueryRunner): Promise<void> {
    // Keys become table names and values the text between the parentheses, both unescaped, so they
    // must be valid SQL. The index in Array.from runs from 0 to 19, which gives brand_discount the
    // columns discount0 to discount19.
    const tables = {
      spu: `"id" varchar PRIMARY KEY NOT NULL, ${varchar(
        'name',
        'code',
        'codepy',
        'colorids',
        'sizeids',
        'stdprice1',
        'stdprice2',
        'stdprice3',
        'stdprice4',
        'stdprice5',
        'purprice',
        'discount',
        'fileid',
        'epid',
        'optime',
        'flag',
        'unit',
        'delflag',
        'dwid',
        'shopid',
        'classid',
        'special',
      )}, "skuPriceFlag" integer, ${varchar(
        'isprocess',
        'processunitprice',
        'extendJson',
        'rem',
        'extPrices',
      )}`,
      bar_code: `"id" varchar PRIMARY KEY NOT NULL, "epid" varchar NOT NULL, "styleid" varchar NOT NULL,
        "colorid" varchar NOT NULL, "sizeid" varchar NOT NULL, "barcode" varchar, "optime" varchar NOT NULL`,
      customer: `"id" varchar PRIMARY KEY NOT NULL, ${varchar(
        'name',
        'namepy',
        'phone',
        'discount',
        'dwxzcode',
        'epid',
        'rem',
        'optime',
        'pricetype',
        'accode',
        'invid',
        'delflag',
        'linkflag',
        'openid',
        'vipcode',
        'addr',
        'superid',
        'birthday',
        'creditbalance',
        'alarmbalance',
        'fileid',
        'areaid',
        'typeid',
        'noretflag',
        'rank',
        'sellerid',
        'createopid',
      )}`,
      goods_class: `"id" varchar PRIMARY KEY NOT NULL, "epid" varchar NOT NULL, "name" varchar NOT NULL,
        "namepy" varchar, "parentid" varchar NOT NULL, "showorder" integer, "delflag" integer NOT NULL`,
      color_group: `"id" varchar PRIMARY KEY NOT NULL, "epid" varchar, "sid" varchar, "parenttypeid" integer,
        "name" varchar, "delflag" integer`,
      size_group: `"id" varchar PRIMARY KEY NOT NULL, "epid" varchar, "sid" varchar, "parenttypeid" integer,
        "name" varchar, "delflag" integer`,
      brand: `"id" varchar PRIMARY KEY NOT NULL, "epid" varchar, "sid" varchar, "name" varchar, "namepy" varchar,
        "optime" varchar, "delflag" integer`,
      brand_discount: `"id" varchar PRIMARY KEY NOT NULL, "epid" varchar, "brandsid" varchar, "optime" varchar, ${varchar(
        ...Array.from({ length: 20 }, (_, priceType) => `discount${priceType}`),
      )}`,
      db_sync_schema: `"epid" varchar NOT NULL, "table" varchar NOT NULL, "lastSyncTime" varchar,
        PRIMARY KEY ("epid", "table")`,
      tmp_form_data: '"id" integer PRIMARY KEY NOT NULL, "epid" integer NOT NULL, "data" varchar',
    };
    for (const [name, columns] of Object.entries(tables)) {
      await runner.query(`CREATE TABLE IF NOT EXISTS "${name}" (${columns})`);
    }
  }

  /**
   * Does nothing, so reverting removes TypeORM's record of the migration but leaves the tables.
   */
  async down(): Promise<void> {}
}
