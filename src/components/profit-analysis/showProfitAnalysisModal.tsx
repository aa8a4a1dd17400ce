import { slideModal } from '@client/base/dialogs/slideModal';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { ProfitAnalysis, type ProfitAnalysisProps } from './ProfitAnalysis';

/** Shows a style's prices in a sheet, which only its close button closes. */
export function showProfitAnalysisModal(props: Omit<ProfitAnalysisProps, 'onClose'>): void {
  const sheet = slideModal.show(<ProfitAnalysis {...props} onClose={() => sheet.hide()} />, {
    slideModalType: 'bottom',
    maskClosable: false,
    isSwipeable: false,
    containerStyle: pageColumn,
  });
}
