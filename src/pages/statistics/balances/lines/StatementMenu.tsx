import { useLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { DropDownList } from '@/components/drop-down/DropDownList';
import type { RouteAccepting } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { StatementLinesStore } from './StatementLinesStore';
import type { StatementParams } from './StatementParams';

interface StatementMenuProps {
  pdfExport: RouteAccepting<StatementParams>;
  allLines: RouteAccepting<StatementParams>;
  /** The menu entry of `allLines`. */
  allLinesTitle: TextKey;
  /** The list of all lines is that of all partners. */
  isForAllPartners?: boolean;
}

/** The header menu of a statement: its export, and the list of all its bills. */
export function StatementMenu({ pdfExport, allLines, allLinesTitle, isForAllPartners }: StatementMenuProps) {
  const { t } = useTranslation();
  const { navigate } = useNavigation();
  const store = useLocalStore<StatementLinesStore>();
  const entries = [
    { title: t('exportAccount'), open: () => navigate(pdfExport, store.exportedParams) },
    {
      title: t(allLinesTitle),
      // The list of all lines has a title of its own.
      open: () => navigate(allLines, isForAllPartners ? {} : { ...store.shownParams, title: undefined }),
    },
  ];
  return (
    <DropDownList
      items={entries}
      label={t('more')}
      contentView={<HeaderIcon name="more" />}
      dropdownExtStyle={{ width: 190, minHeight: 0 }}
      onItemClickAtIndex={(index) => entries[index]?.open()}
    />
  );
}
