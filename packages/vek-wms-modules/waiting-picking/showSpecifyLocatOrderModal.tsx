/*
 * Offers the locations of a warehouse as chips and hands back the chosen ids in the order in which
 * they were tapped. Each render derives the offered items from the loaded list, and from them the
 * part of the selection that is still valid. The numbers on the chips, the next tap and the
 * confirmation all use that part. The selection belongs to the sheet, so closing it without
 * confirming leaves the caller's value alone.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { sender } from '@client/base/request/send';
import { type Theme, useStyles } from '@client/base/theme/theme';
import { locationOps } from '@client/contract/locations';
import type { Id } from '@client/contract/session';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { SheetButtons } from '@client/vek-component/drop-sheet/SheetButtons';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  buildFindLocatsJsonParam,
  getOrderIndex,
  pruneDisabledSelected,
  toggleLocat,
  toSpecifyLocatItems,
} from './specifyLocats';

interface SpecifyLocatProps {
  /** The warehouse; empty if there is none. */
  invId: Id;
  /** The locations come in the order in which they suit the orders. */
  orderByOrderId: boolean;
  /**
   * The ids chosen so far, in order; they only give the sheet's own selection its start.
   */
  value: readonly number[];
  onConfirm(locatIds: number[]): void;
}

/**
 * No second page is requested, so one page has to hold the whole list.
 */
const ALL_LOCATIONS = 99_999;
const findLocats = sender(locationOps.list);

/** Lets the user choose the locations to pick from, in the order of choice. */
export function showSpecifyLocatOrderModal(props: SpecifyLocatProps): void {
  const sheet = slideModal.show(<SpecifyLocats {...props} onClose={() => sheet.hide()} />);
}

function SpecifyLocats(props: SpecifyLocatProps & { onClose(): void }) {
  const { invId, orderByOrderId, onClose } = props;
  const styles = useStyles(getStyles);
  const [selected, setSelected] = useState(props.value);
  const { value, error, reload } = useLoaded(() =>
    findLocats({
      pageNo: 1,
      pageSize: ALL_LOCATIONS,
      jsonParam: buildFindLocatsJsonParam(invId, orderByOrderId),
    }),
  );
  const items = toSpecifyLocatItems(value?.data?.rows ?? []);
  // Keeps the order and drops ids that are not offered: [9, 7, 4] with 4 and 9 on offer gives [9,
  // 4]. Until the list is loaded this is empty, while `selected` still holds the ids.
  const chosen = pruneDisabledSelected(
    selected,
    items.map(({ locatId }) => locatId),
  );

  // The buttons are disabled until the list is loaded, as `chosen` is empty before that and would
  // replace the caller's selection by nothing.
  function confirm() {
    onClose();
    props.onConfirm(chosen);
  }

  return (
    <TallSheet title={i18n.t('_waitPicking.locations')} onClose={onClose}>
      {value ? (
        <ScrollView contentContainerStyle={styles.body}>
          <OptionChips
            multiple
            options={items.map(({ locatId, locatName }) => {
              // With [9, 4] chosen, location 4 has place 2 and its name is preceded by "2. "; a
              // location that is not chosen has place 0 and shows its bare name.
              const place = getOrderIndex(chosen, locatId);
              const title = place ? `${place}. ${locatName}` : locatName;
              return { value: locatId, title, checked: place > 0 };
            })}
            onPress={(id) => setSelected(toggleLocat(chosen, id))}
          />
        </ScrollView>
      ) : (
        <LoadStatus error={error} onRetry={reload} />
      )}
      <View style={styles.foot}>
        <SheetButtons
          disabled={!value}
          title={i18n.t('clear')}
          onPress={() => setSelected([])}
          onConfirm={confirm}
        />
      </View>
    </TallSheet>
  );
}

const getStyles = ({ space }: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: space.hSpacingSm },
    foot: { paddingHorizontal: 10, paddingVertical: 6 },
  });
