/*
 * Shows the bar above a list: the page's own node, the pinned filter fields and the button that
 * opens the full panel. The fields come from `useArrangedConfigs` in the user's order, and
 * `useFilterValues` copies the page's value into the form that bar and panel share. Edits in the
 * bar go straight to `onChange`, while the panel reports only on confirmation. The pinned fields
 * appear either as compact controls in a scrolling strip or, when expanded, as full form items
 * below it.
 */
import { i18n } from '@client/base/i18n/i18n';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Form } from '../form/Form';
import { IconFont } from '../icon/IconFont';
import { StripScrollView } from '../layout/StripScrollView';
import { FilterButton } from '../list/FilterButton';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import { FilterField } from './FilterField';
import type { FilterConfig, FilterProps } from './filterConfig';
import { countSetFilters } from './getFilterParams';
import { showListFilter } from './ListFilter';
import { useArrangedConfigs } from './useArrangedConfigs';
import { useFilterValues } from './useFilterValues';

interface ListFilterViewProps extends FilterProps {
  /** Shows the button that opens the panel. */
  showFilterBtn?: boolean;
  /** The page's own part of the bar, usually a sort bar. */
  topLeftNode?: ReactNode;
}

/** In a narrower window the pinned fields stand below the page's own part of the bar. */
const LEAST_SHARED_WIDTH = 600;

/** The bar above a list, with the filter fields that the user has pinned. A change there applies at once. */
export const ListFilterView = observer(function ListFilterView({
  showFilterBtn,
  topLeftNode,
  ...filter
}: ListFilterViewProps) {
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const [isExpanded, setExpanded] = useState(false);
  const [configs] = useArrangedConfigs(filter);
  // These are the page's values, not the form's, so the count on the filter button does not move
  // with unconfirmed edits in the panel. The hook also runs on each render of the bar while the
  // panel is open, which is why it must write only what the page has changed.
  const values = useFilterValues(filter);
  const pinned = configs.filter(({ filterConfig }) => filterConfig?.showInMainList);
  const { onChange, handleClickCell } = filter;
  const { width } = useWindowDimensions();
  // Without a node of the page the fields have the row to themselves and are never stacked. With
  // one, a width of 599 stacks them and 600 does not.
  const isStacked = Boolean(topLeftNode) && width < LEAST_SHARED_WIDTH;

  // A switch gets no width and takes the size of its content. Entity, select and custom fields
  // share the `choice` limits.
  function styleOf(type: FilterConfig['type']) {
    if (type === 'switch') return undefined;
    if (type === 'range') return styles.range;
    return type === 'input' ? styles.input : styles.choice;
  }

  // Used in the first row or in the stacked one, never in both. The comparison yields false rather
  // than 0 for an empty list, as React Native cannot render a bare number outside a text.
  // Expanding removes the strip but keeps the toggle, so the user can collapse the fields again.
  const pinnedFields = pinned.length > 0 && (
    <>
      {!isExpanded && (
        <StripScrollView style={styles.share} contentContainerStyle={styles.pinned}>
          {pinned.map((config) => (
            <View key={config.name} style={styleOf(config.type)}>
              <FilterField isCompact config={config} onChange={onChange} handleClickCell={handleClickCell} />
            </View>
          ))}
        </StripScrollView>
      )}
      <Pressable
        role="button"
        aria-label={i18n.t(isExpanded ? 'collapseFilter' : 'expand')}
        hitSlop={7}
        style={[styles.expand, isExpanded && styles.flipped]}
        onPress={() => setExpanded(!isExpanded)}
      >
        <IconFont name="unfold" size={18} color={colors.secondaryInfoColor} />
      </Pressable>
    </>
  );

  // The first view is rendered even without a page node when the strip is absent, because its flex
  // then pushes the remaining buttons to the right end. With a strip and no node it is left out,
  // so the strip gets the full width.
  return (
    <Form form={filter.form}>
      <View style={styles.bar}>
        <View style={styles.row}>
          {(topLeftNode || isExpanded || pinned.length === 0) && (
            <View style={styles.share}>{topLeftNode}</View>
          )}
          {!isStacked && pinnedFields}
          {showFilterBtn && (
            <FilterButton count={countSetFilters(values, configs)} onPress={() => showListFilter(filter)} />
          )}
        </View>
        {isStacked && pinnedFields && <View style={[styles.row, styles.stacked]}>{pinnedFields}</View>}
        {isExpanded &&
          pinned.map((config) => (
            <FilterField
              key={config.name}
              config={config}
              onChange={onChange}
              handleClickCell={handleClickCell}
            />
          ))}
      </View>
    </Form>
  );
});

/**
 * The toggle is 30 wide, and its `hitSlop` of 7 on both sides brings the touch width to 44.
 * `stacked` keeps it at the right end when the strip is gone.
 */
const getStyles = ({ colors, fontFunScaling }: KitTheme) =>
  StyleSheet.create({
    bar: { width: '100%', backgroundColor: colors.primaryBackgroundColor },
    row: { minHeight: 40, flexDirection: 'row' },
    stacked: { justifyContent: 'flex-end' },
    share: { flex: 1 },
    pinned: { alignItems: 'center', gap: 6, paddingLeft: 6 },
    input: { width: fontFunScaling(110) },
    choice: { minWidth: fontFunScaling(110), maxWidth: fontFunScaling(170) },
    range: { width: fontFunScaling(200) },
    expand: { width: 30, alignItems: 'center', justifyContent: 'center' },
    flipped: { transform: [{ scaleY: -1 }] },
  });
