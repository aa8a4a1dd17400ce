/*
 * Defines the size group table with the columns shared by all groups.
 */
import { dictGroupColumns } from './dict';
import { tableOf } from './table';

export class SizeGroup extends tableOf('size_group', dictGroupColumns) {}
