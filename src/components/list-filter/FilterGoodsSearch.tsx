import { container, useGlobalData } from '@client/base/container/storeContainer';
import { punctuate } from '@client/base/i18n/punctuate';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { SearchDropDown, type SearchDropDownHandle } from '@client/ui/drop-down/SearchDropDown';
import { useEffect, useRef, useState } from 'react';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { EmptySearch } from '@/core/database/newRecords';
import { FilterModuleStore } from './FilterModuleStore';
import type { FilterRow } from './filterRow';
import { SlideFilterInputItem } from './SlideFilterInputItem';

interface FilterGoodsSearchProps {
  row: FilterRow;
  onChange(changes: Pick<FilterRow, 'value' | 'paramValue'>): void;
}

interface Match {
  id: string;
  name: string;
  code?: string;
}

const MOST_MATCHES = 21;
const PAUSE = 250;

const labelOf = ({ name, code }: Match) => (code ? punctuate`${name}（${code}）` : name);

/** A filter by style or goods category, searched in the local database. */
export function FilterGoodsSearch({ row, onChange }: FilterGoodsSearchProps) {
  const goodsDao = useGlobalData(GoodsDao);
  const [{ goodsClassDao }] = useState(() => container.resolve(FilterModuleStore));
  const [searches] = useState(() => new LatestRequest());
  const isByClass = row.dropdownSearchType === 'goodsClass';
  const [emptySearch] = useState(() => new EmptySearch(isByClass ? 'goodsClasses' : 'goods'));
  const [matches, setMatches] = useState<readonly Match[]>([]);
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  const list = useRef<SearchDropDownHandle>(null);
  useEffect(() => () => clearTimeout(pause.current), []);

  async function search(text: string) {
    const isNewest = searches.start();
    const show = async () => {
      const found: Match[] = await (isByClass
        ? goodsClassDao.getGoodsClassItems(text, MOST_MATCHES)
        : goodsDao.getGoodsItems({ filterStr: text }, MOST_MATCHES));
      if (!isNewest()) return found;
      setMatches(found);
      const meant = found.find(({ code }) => code?.toLowerCase() === text.toLowerCase());
      if (meant) onChange({ value: text, paramValue: meant.id });
      return found;
    };
    if (await emptySearch.mayFindMore(text, await show())) await show();
  }

  function type(text: string) {
    onChange({ value: text, paramValue: '' });
    clearTimeout(pause.current);
    searches.start();
    if (!text) setMatches([]);
    else
      pause.current = setTimeout(() => search(text).catch((error) => kwlog(`筛选商品失败: ${error}`)), PAUSE);
  }

  useEffect(() => {
    if (matches.length) list.current?.handleButtonPress(true);
  }, [matches]);

  return (
    <SearchDropDown
      ref={list}
      options={matches.map(labelOf)}
      onSelect={(index) => {
        const chosen = matches[index]!;
        onChange({ value: labelOf(chosen), paramValue: chosen.id });
      }}
    >
      <SlideFilterInputItem value={row.value} placeholder={row.placeholder} onChangeText={type} />
    </SearchDropDown>
  );
}
