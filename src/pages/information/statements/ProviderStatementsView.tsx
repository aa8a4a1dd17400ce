import { slideModal } from '@client/base/dialogs/slideModal';
import { StatementsViewClassic, type StatementsViewClassicProps } from './StatementsViewClassic';

/** The statement form as the content of a sheet, which closes when it opens another page. */
export function ProviderStatementsView(
  props: Pick<StatementsViewClassicProps, 'store' | 'navigation' | 'statementsType'>,
) {
  return <StatementsViewClassic {...props} onLeave={slideModal.hide} />;
}
