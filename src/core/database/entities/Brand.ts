/*
 * Defines the brand table, which has just the shared dictionary columns.
 */
import { dictColumns } from './dict';
import { tableOf } from './table';

export class Brand extends tableOf('brand', dictColumns) {}
