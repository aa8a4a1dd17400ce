import { useTranslation } from '@client/base/i18n/localization';
import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderWord } from '../navigation/HeaderWord';
import { TabsView } from '../tabs/TabsView';
import { EText } from '../text/EText';
import { Keyboard, PANEL_COLOR } from './Keyboard';
import { clearKey, DELETE_KEY, type KeyValue } from './numberText';

interface KeyboardSearchPanelProps {
  ref?: Ref<{ clear(): void }>;
  tabs: readonly string[];
  onTabChange?(index: number): void;
  placeholder?: string;
  /** Called after every key, and again by the confirm key. */
  onSearch(text: string): void;
  onAddGoods?(): void;
  onFilter?(): void;
  /** The results, between the tabs and the keys. */
  children?: ReactNode;
}

/** A search by style number: tabs above the results, the typed text and the number keys below them. */
export function KeyboardSearchPanel({
  tabs,
  onSearch,
  onAddGoods,
  onFilter,
  ...props
}: KeyboardSearchPanelProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStaticsScrenStyles);
  const [text, setText] = useState('');

  // A style number is text: it may start with zeros and contain "-".
  function type(key: KeyValue) {
    const typed = key === clearKey() ? '' : key === DELETE_KEY ? text.slice(0, -1) : text + key;
    setText(typed);
    onSearch(typed);
  }
  useImperativeHandle(props.ref, () => ({ clear: () => type(clearKey()) }));

  return (
    <View style={styles.fill}>
      <TabsView
        items={tabs.map((title) => ({ key: title, item: { title } }))}
        underlineStyle={styles.underline}
        onTabItemClick={(index) => props.onTabChange?.(index)}
      />
      <View style={styles.fill}>{props.children}</View>
      <View style={styles.keys}>
        <View style={styles.line}>
          <View style={styles.field}>
            <EText numberOfLines={1} style={[styles.text, !text && styles.placeholder]}>
              {text || props.placeholder}
            </EText>
          </View>
          {onAddGoods && <HeaderWord text={t('addButton')} onPress={onAddGoods} />}
          {onFilter && <HeaderWord text={t('filter')} style={styles.filter} onPress={onFilter} />}
        </View>
        <Keyboard onItemClick={type} onConfirm={() => onSearch(text)} />
      </View>
    </View>
  );
}

const getStaticsScrenStyles = ({ colors, fonts, radius, remStyle }: Theme) =>
  StyleSheet.create({
    fill: { flex: 1 },
    underline: { width: remStyle(16), height: remStyle(2) },
    keys: { backgroundColor: PANEL_COLOR, boxShadow: `0 -2px 8px ${colors.borderShadowLightColor}` },
    line: { flexDirection: 'row', alignItems: 'center', padding: 7, paddingBottom: 0 },
    field: {
      flex: 1,
      minHeight: 40,
      paddingHorizontal: 10,
      justifyContent: 'center',
      borderRadius: radius.radiusXs,
      backgroundColor: colors.grayColor,
    },
    text: { fontSize: fonts.font13, color: colors.primaryInfoColor },
    placeholder: { color: colors.placeholderColor },
    filter: { color: colors.blueColor },
  });
