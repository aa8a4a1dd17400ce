import { comparer, reaction } from 'mobx';
import { useEffect, useState } from 'react';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { PageTableBaseStore } from './PageTableBaseStore';

/** A value that changes whenever the list's query changes. Edits in the filter drawer count once confirmed. */
export function getPageTableFilterSignature(
  store: Pick<PageTableBaseStore, 'searchText' | 'sortItems' | 'filterStore' | 'filterRows'>,
) {
  const { filterRows } = store.filterStore ?? store;
  return [
    store.searchText,
    store.sortItems.map(({ key, selected, sortMode }) => [key, selected, sortMode]),
    filterRows.map(({ key, paramValue }) => [key, paramValue]),
  ];
}

interface ListReaders {
  getFilterSignature?(): unknown;
  /** Keys of the rows as they are shown. */
  getKeys?(): readonly string[];
}

/** Keeps the detail pane in sync with a list. Does nothing unless the list is in the left pane. */
export function useSplitListSync(readers: ListReaders): void {
  const { pane, selection } = useSplitPane();
  const [atMount] = useState({ pane, selection, readers });

  useEffect(() => {
    const { getFilterSignature, getKeys } = atMount.readers;
    if (atMount.pane !== 'left') return;
    const stops = [
      getFilterSignature &&
        reaction(getFilterSignature, () => atMount.selection.onFilterChanged(), {
          equals: comparer.structural,
        }),
      getKeys &&
        reaction(
          () => getKeys().join('\u0001'),
          () => atMount.selection.onListDataChanged([...getKeys()]),
        ),
    ];
    return () => {
      for (const stop of stops) stop?.();
    };
  }, [atMount]);
}
