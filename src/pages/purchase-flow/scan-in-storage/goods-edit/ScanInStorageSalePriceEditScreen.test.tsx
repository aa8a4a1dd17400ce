/*
 * Checks what the sale price screen returns: rounded prices with their names, including one that
 * follows from another by a rule. A text that is not a number holds everything back.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { PriceType } from '@client/contract/session';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import type { ScanSpu } from '../ScanSpu';

const { t } = i18n;

test('typed prices and those that follow from them go back, but no text that is not a number', async () => {
  const editSpuPriceCompleteHandler = jest.fn();
  await renderPage('ScanInStorageSalePriceEdit', {
    spu: { key: '7', price1: '148' } as Partial<ScanSpu> as ScanSpu,
    priceTypeItems: [{ sid: '4', priceValueField: '3', rate: '0.8', additional: '0' } as PriceType],
    editSpuPriceCompleteHandler,
  });
  const type = (name: string, text: string) =>
    fireEvent.changeText(screen.getByPlaceholderText(t('inputOne', { name })), text);
  // The rule takes price 4 from price 3 at a rate of 0.8. It starts from the typed text: 100.456 ×
  // 0.8 = 80.3648 gives 80.36, whereas the rounded 100.46 would give 80.37.
  type('大客户价', '100.456');
  type('商场价', 'abc');
  await pressText(t('confirm'));
  await screen.findByText(`商场价: ${t('enterNumberForGoods')}`);
  expect(editSpuPriceCompleteHandler).not.toHaveBeenCalled();

  // Once emptied, the price is no longer an error, and neither it nor its name is in the result.
  type('商场价', '');
  await pressText(t('confirm'));
  await waitFor(() =>
    expect(editSpuPriceCompleteHandler).toHaveBeenCalledWith('7', {
      ...{ price1: '148', priceName1: '零售价' },
      ...{ price3: '100.46', priceName3: '大客户价' },
      ...{ price4: '80.36', priceName4: '会员价' },
    }),
  );
});
