/*
 * Defines the colour group table with the columns shared by all groups.
 */
import { dictGroupColumns } from './dict';
import { tableOf } from './table';

export class ColorGroup extends tableOf('color_group', dictGroupColumns) {}
