import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { Navigation } from '@/core/navigation/Navigation';
import { useOptionalNavigation } from '@/core/navigation/useNavigation';
import { StatementForm } from './StatementForm';
import type { StatementsStoreClassic } from './StatementsStoreClassic';
import { StatementsType } from './StatementsType';

export interface StatementsViewClassicProps {
  store: StatementsStoreClassic;
  /** Only a customer's statement can be signed. */
  statementsType?: StatementsType;
  /** False hides the foot bar; the host then calls `onShowStatements` and `store.onPrint` itself. */
  needShowBottomBtn?: boolean;
  /** The enclosing screen's by default. */
  navigation?: Navigation;
  /** Called when the form opens the PDF page or the printer settings. */
  onLeave?(): void;
}

/** Downloads the statement and opens its PDF page. Reports its own failure. */
export async function onShowStatements({
  store,
  statementsType,
  navigation,
  onLeave,
}: StatementsViewClassicProps): Promise<void> {
  const { ok, value: pdf } = await runWithLoading(() => store.onShowStatementsbill());
  if (!ok) return;
  const hiddenESign = statementsType !== StatementsType.StatementsTypeCustomer;
  const open = navigation?.navigate ?? master_navigate;
  open('PDF', { ...pdf, eSignatureParam: { ...store.eSignatureParam, hiddenESign } });
  onLeave?.();
}

/** The statement form by bill or by detail. It fills its parent. */
export const StatementsViewClassic = observer(function StatementsViewClassic(
  props: StatementsViewClassicProps,
) {
  const { store, needShowBottomBtn = true } = props;
  const { t } = useTranslation();
  const screenNavigation = useOptionalNavigation();
  const navigation = props.navigation ?? screenNavigation;
  const disabled = !store.canSave;
  const buttons = [
    { text: t('print'), disabled, onPress: () => store.onPrint(navigation, props.onLeave) },
    {
      text: t('_statement.view'),
      kind: 'main' as const,
      disabled,
      onPress: () => onShowStatements({ ...props, navigation }),
    },
  ];
  return (
    <StatementForm
      store={store}
      open={navigation?.navigate ?? master_navigate}
      buttons={needShowBottomBtn ? buttons : undefined}
    />
  );
});
