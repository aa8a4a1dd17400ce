/*
 * Swaps its children for a search field when they are pressed, and looks up local goods while the
 * user types. Text goes from the field through `typing` to `search`, which fills `matches`; new
 * matches open the drop-down. A choice closes the field and hands the goods to `onSelect`, and
 * leaving the field closes it without a choice.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { useComposedText } from '@client/platform/keyboard/useComposedText';
import { SearchDropDown, type SearchDropDownHandle } from '@client/ui/drop-down/SearchDropDown';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { type PropsWithChildren, useEffect, useRef, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextInput, type ViewStyle } from 'react-native';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import type { Spu } from '@/core/database/entities/Spu';
import { EmptySearch } from '@/core/database/newRecords';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

const MOST_MATCHES = 21;
const FOCUS_DELAY = 500;

interface StyleSelectorProps {
  /** Of the idle picker. */
  style?: StyleProp<ViewStyle>;
  onSelect(goods: Spu): void;
}

/** Shows its children. A press turns them into a search of the local goods. */
export function StyleSelector({ style, onSelect, children }: PropsWithChildren<StyleSelectorProps>) {
  const goodsDao = useGlobalData(GoodsDao);
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const styles = useStyles(getStyles);
  const [isSearching, setSearching] = useState(false);
  const [text, setText] = useState('');
  const [matches, setMatches] = useState<readonly Spu[]>([]);
  // Kept in state so that one instance lasts over all renders. A new one per render could not tell
  // which search started last.
  const [searches] = useState(() => new LatestRequest());
  const [emptySearch] = useState(() => new EmptySearch('goods'));
  const input = useRef<TextInput>(null);
  const list = useRef<SearchDropDownHandle>(null);

  useEffect(() => {
    if (!isSearching) return;
    // The field is mounted only once `isSearching` is set, hence the ref is read when the timer
    // fires. The cleanup cancels the focus if the field closes within the delay.
    const timer = setTimeout(() => input.current?.focus(), FOCUS_DELAY);
    return () => clearTimeout(timer);
  }, [isSearching]);
  useEffect(() => {
    // An empty result does not open the list.
    if (matches.length) list.current?.handleButtonPress(true);
  }, [matches]);

  async function search(filterStr: string) {
    setText(filterStr);
    // Each change of the text starts a request. If the answer for `ab` comes after `abc` was
    // typed, `isNewest` is false and the answer is dropped.
    const isNewest = searches.start();
    const show = async () => {
      const found = await goodsDao.getGoodsItems({ filterStr }, MOST_MATCHES);
      if (isNewest()) setMatches(found);
      return found;
    };
    // The first query shows what the device has. If `emptySearch` reports that more may be found,
    // the same query runs again, still under the same `isNewest`, so newer text also discards the
    // second answer.
    if (await emptySearch.mayFindMore(filterStr, await show())) await show();
  }

  // A failed search is logged and leaves the former matches in place.
  const typing = useComposedText(
    text,
    (next) => void search(next).catch((error) => kwlog(`getGoodsItems: ${error}`)),
  );

  if (!isSearching) {
    return (
      <Pressable role="button" style={style} onPress={() => setSearching(true)}>
        {children}
      </Pressable>
    );
  }
  return (
    <SearchDropDown
      ref={list}
      isAnchorOnly
      options={matches.map(({ name, code }) => punctuate`${name}（${code}）`)}
      dropdownStyle={{ width: width / 2 - 36, height: 180 }}
      onSelect={(index) => {
        setSearching(false);
        // The index fits `matches` because the options are mapped from it in the same order.
        onSelect(matches[index]!);
      }}
    >
      <ETextInput
        ref={input}
        placeholder={t('styleNoOrName')}
        aria-label={t('styleNoOrName')}
        style={styles.input}
        testID="own-style"
        onFocus={() => setText('')}
        onBlur={() => setSearching(false)}
        {...typing}
      />
    </SearchDropDown>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    input: {
      minHeight: 40,
      paddingHorizontal: 8,
      borderWidth: 1,
      borderColor: colors.primaryThemeColor,
      borderRadius: radius.radiusSm,
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
  });
