/*
 * Binds the colour tag contract's list and save operations to the request sender.
 */
import { sender } from '@client/base/request/send';
import { colorTagOps } from '@client/contract/colorTags';

export const getListSysLabel = sender(colorTagOps.list);
export const saveSysLabel = sender(colorTagOps.save);
