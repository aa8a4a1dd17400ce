import { slideModal } from '@client/base/dialogs/slideModal';
import { ProviderSelector, type ProviderSelectorProps } from './ProviderSelector';

export function showProviderSelector(props: Omit<ProviderSelectorProps, 'onClose'>): void {
  const sheet = slideModal.show(<ProviderSelector {...props} onClose={() => sheet.hide()} />);
}
