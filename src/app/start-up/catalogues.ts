/*
 * Hands two functions of the pages to the core's `catalogues` object on import, so core code can
 * reach them there.
 */
import { runInAction } from 'mobx';
import { catalogues } from '@/core/params/catalogues';
import { getFunctionList } from '@/pages/home/functions/functionTable';
import { getOfferedParams } from '@/pages/mine/settings/params/paramTree';

runInAction(() => {
  catalogues.getFunctionList = getFunctionList;
  catalogues.getOfferedParams = getOfferedParams;
});
