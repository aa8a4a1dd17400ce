export {
  DEFAULT_SORT,
  pressSortItem,
  type SortItem,
  sortItemsOf,
  sortParamsOf,
} from '@client/vek-component/list/sortItems';
