import { runInAction } from 'mobx';
import { catalogues } from '@/core/params/catalogues';
import { getFunctionList } from '@/pages/home/functions/functionTable';

runInAction(() => {
  catalogues.getFunctionList = getFunctionList;
});
