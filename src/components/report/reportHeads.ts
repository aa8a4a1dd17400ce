import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';

type Field<Row> = keyof Row & string;

/**
 * A style's picture, number and name. The signed address of the first picture is in the field named `file` + "Signed",
 * and the position of the shown picture, if it is another one, in `docIndex`.
 */
export const goods =
  <Row extends object>(code: Field<Row>, name: Field<Row>, file: Field<Row>) =>
  (record: Row): Partial<TableListCellItem<Row>> => {
    const { docIndex } = record as { docIndex?: number };
    return {
      hasGoodsInfo: true,
      title: [record[code], record[name]].filter(Boolean).join(' '),
      docIDs: record[file] as string,
      docUrls: docIndex ? undefined : (record as Record<string, string>)[`${file}Signed`],
      docIndex,
    };
  };

/** The name of a shop or a person, or the kind and number of a bill. Missing fields are left out. */
export const name =
  <Row extends object>(...fields: Field<Row>[]) =>
  (record: Row): Partial<TableListCellItem<Row>> => ({
    header: {
      title: fields
        .map((field) => record[field])
        .filter(Boolean)
        .join(' '),
    },
  });
