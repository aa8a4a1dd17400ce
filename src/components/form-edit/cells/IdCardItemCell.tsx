/*
 * Shows both sides of an identity card in one grid cell. Each finished upload goes to its own pair
 * of fields, the front to `value` and `paramValue`, the back to `value1` and `paramValue1`.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { DocSvc } from '@/core/documents/DocSvc';
import { IdCardUpload } from '../IdCardUpload';
import { type FormCellProps, textOf } from './FormCellProps';
import { GridCell } from './GridCell';

export function IdCardItemCell({ item, store }: FormCellProps) {
  const docSvc = useGlobalData(DocSvc);
  // A value without "http" is not used as an address, so the URL is then looked up from the ids.
  // For ids "12,13" `docId` is "12"; empty ids give an empty `docId`.
  const side = (value: unknown, ids: unknown) => {
    const address = textOf(value);
    return {
      url: address.includes('http') ? address : docSvc.getFirstBigImageURLFromDocIDs(textOf(ids)),
      docId: textOf(ids).split(',')[0]!,
    };
  };
  return (
    <GridCell title={item.title} isRequired={item.isRequired}>
      {() => (
        <IdCardUpload
          items={[side(item.value, item.paramValue), side(item.value1, item.paramValue1)]}
          onlyView={item.disabled}
          frontCompleteHandler={({ url, docId }) =>
            store.updateItemPropsForKey(item.key, { value: url, paramValue: docId })
          }
          backCompleteHandler={({ url, docId }) =>
            store.updateItemPropsForKey(item.key, { value1: url, paramValue1: docId })
          }
        />
      )}
    </GridCell>
  );
}
