/*
 * Opens the SKU quantity sheet over 500 generated SKUs and reports the confirmed quantities in a
 * toast. The SKUs derive from their index alone: 123 gives colour id 12 named 'Colour 13', size id
 * 3 named '39', and a stock of 861 % 30 = 21.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { showSkuSpread } from '@client/vek-component/sku-spread/SkuSpread';
import { Button } from '@/components/button/Button';
import { DemoPage } from './DemoPage';

/** 500 SKUs: 50 colours in 10 sizes. */
const skus = Array.from({ length: 500 }, (_, index) => ({
  colorId: Math.floor(index / 10),
  sizeId: index % 10,
  colorName: `Colour ${1 + Math.floor(index / 10)}`,
  sizeName: String(36 + (index % 10)),
  invnum: (index * 7) % 30,
}));

export function SkuSpreadDemo() {
  const { t } = useTranslation();
  // Both buttons share this opener and the target of 12; only allowsExcess differs between them.
  const open = (allowsExcess: boolean) =>
    showSkuSpread({
      title: t('enterQuantity'),
      style: { picture: {}, code: 'A-100', name: 'Linen shirt' },
      colorId: 0,
      sizeId: 0,
      skus,
      stockTitle: t('stock'),
      num: 12,
      allowsExcess,
      // Each chosen SKU becomes text such as 'Colour 1 36: 2', and join without an argument puts
      // commas between them.
      onConfirm: (chosen) =>
        toast.show(
          chosen.map(({ colorName, sizeName, chooseNum }) => `${colorName} ${sizeName}: ${chooseNum}`).join(),
        ),
    });
  return (
    <DemoPage title="SkuSpread">
      <Button text="Up to 12" onPress={() => void open(false)} />
      <Button text="Typed numbers may exceed 12" onPress={() => void open(true)} />
    </DemoPage>
  );
}
