/*
 * Shows an item's codes in an image grid, with the number used and the maximum in the title, such
 * as "1/3". Tapping a code or the add tile opens the `EditShopQRCode` page, and its
 * `completeHandler` puts the result into `qrcodes`. Changes made in the grid itself are stored
 * through `onSelectedChanged`, which keeps only entries that are objects.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { View } from 'react-native';
import { DocSvc } from '@/core/documents/DocSvc';
import { ChooseImageGridView } from '../ChooseImageGridView';
import type { FormQRCode } from '../formItem';
import type { FormCellProps } from './FormCellProps';
import { GridCell } from './GridCell';
import { useOpenPage } from './useOpenPage';

const MOST_CODES = 3;

/** Payment codes, each created and edited on a separate page. */
export function QRCodesItemCell({ item, store }: FormCellProps) {
  const docSvc = useGlobalData(DocSvc);
  const open = useOpenPage();
  const { qrcodes = [], maxNumber = MOST_CODES } = item;

  // Without a place, the index just after the last code is used. With two codes that is 2, so the
  // page gets no `item` and its result is appended.
  const edit = (place = qrcodes.length) =>
    open('EditShopQRCode', {
      item: qrcodes[place],
      completeHandler: (code: FormQRCode) => {
        // Read from the store when the page completes, since the `qrcodes` of the render that
        // opened it may be outdated by then. The copy keeps the stored array unchanged until the
        // update.
        const codes = [...(store.rowsMap.get(item.key ?? '')?.qrcodes ?? [])];
        codes[place] = code;
        store.updateItemPropsForKey(item.key, { qrcodes: codes });
      },
    });

  return (
    <GridCell title={`${item.title ?? ''} ${qrcodes.length}/${maxNumber}`} isRequired={item.isRequired}>
      {(width, columns) => (
        <ChooseImageGridView<FormQRCode>
          containerWidth={width}
          numberOFCol={columns}
          itemMargin={10}
          maxNumberOFImage={maxNumber}
          initialImages={qrcodes}
          renderItem={(code, _, side) =>
            typeof code === 'object' && code.qrContent ? (
              <KWQRCodeImage
                key={`${code.qrContent} ${code.qrImg}`}
                value={code.qrContent}
                size={side}
                centerImageSource={code.qrImg ? docSvc.docURLM(code.qrImg) : undefined}
                centerImageStyle={{ width: 16, height: 16 }}
              />
            ) : (
              <View />
            )
          }
          onSelectedChanged={(codes) =>
            store.updateItemPropsForKey(item.key, {
              qrcodes: codes.filter((code) => typeof code === 'object'),
            })
          }
          onImageItemClick={(_, index) => edit(index)}
          onOverwriteAddImageClick={edit}
        />
      )}
    </GridCell>
  );
}
