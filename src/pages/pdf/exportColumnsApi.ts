/*
 * The two requests behind the column choice: reading a target's columns and storing them.
 */
import { send, sender } from '@client/base/request/send';
import { exportOps } from '@client/contract/exports';

export const getExportColumnsRequest = (params: { target: string | number }) =>
  send(exportOps.columns, { jsonParam: {}, ...params });

export const setExportColumnsRequest = sender(exportOps.setColumns);
