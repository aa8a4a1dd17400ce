import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { EText } from '@client/vek-component/text/EText';
import { useRef } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { DropSelector, type DropSelectorHandle } from '@/components/drop-selector/DropSelector';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillCenterItemType } from './BillCenterItemType';

export interface KindChoice {
  type: BillCenterItemType;
  title: TextKey;
}

interface KindTitleProps {
  kinds: readonly KindChoice[];
  chosen: KindChoice;
  onChoose(type: BillCenterItemType): void;
}

/** A title that changes which kind of bill the page lists. */
export function KindTitle({ kinds, chosen, onChoose }: KindTitleProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const selector = useRef<DropSelectorHandle>(null);

  function choose(type: BillCenterItemType) {
    selector.current?.destroy();
    onChoose(type);
  }

  return (
    <DropSelector
      ref={selector}
      caption={t('_billCenter.title')}
      title={t(chosen.title)}
      renderContent={() => (
        <>
          {kinds.map(({ type, title }) => (
            <Pressable
              key={type}
              role="radio"
              aria-checked={type === chosen.type}
              style={styles.kind}
              onPress={() => choose(type)}
            >
              <EText style={[styles.name, type === chosen.type && styles.chosen]}>{t(title)}</EText>
            </Pressable>
          ))}
        </>
      )}
    />
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    kind: { minHeight: 44, justifyContent: 'center', paddingHorizontal: space.hSpacingSm },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    chosen: { fontWeight: '600', color: colors.navKeyInfoColor },
  });
