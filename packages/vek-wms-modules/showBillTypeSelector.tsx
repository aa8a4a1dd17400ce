/*
 * Offers the types of picking bills as chips in a sheet, with several choices at once. The choice
 * lives in the view's own state as numbers, and the caller hears of it only on confirmation;
 * closing the sheet in another way drops the changes.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { SheetButtons } from '@client/vek-component/drop-sheet/SheetButtons';
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { OPTIONS } from './billTypes';

interface BillTypeSelectorProps {
  value?: readonly { id: Id }[];
  onChange(types: { id: number; name: string }[]): void;
}

/** Lets the user choose types of picking bills. */
export function showBillTypeSelector(props: BillTypeSelectorProps): void {
  // Puts away a keyboard that is still open from a field on the page beneath, before the sheet
  // comes up.
  Keyboard.dismiss();
  const sheet = slideModal.show(<BillTypeSelector {...props} onClose={() => sheet.hide()} />);
}

function BillTypeSelector({ value = [], onChange, onClose }: BillTypeSelectorProps & { onClose(): void }) {
  // Ids may arrive as text, while the options use numbers and `includes` compares strictly: "2"
  // would never match 2. The initial function runs on the first render only, so a later `value`
  // does not overwrite the user's choice.
  const [chosen, setChosen] = useState(() => value.map(({ id }) => Number(id)));

  // Builds a new array each time, since React skips a state update that gets the same reference.
  const toggle = (type: number) =>
    setChosen(chosen.includes(type) ? chosen.filter((one) => one !== type) : [...chosen, type]);

  function confirm() {
    onClose();
    // Filtering the options instead of mapping the choice gives their fixed order and adds the
    // names: a choice of [4, 1] is handed over as 1, then 4. Ids without an option are dropped,
    // and an empty choice gives an empty array.
    onChange(OPTIONS.filter(({ id }) => chosen.includes(id)).map(({ id, name }) => ({ id, name })));
  }

  return (
    <TallSheet title={i18n.t('billType')} style={styles.sheet} onClose={onClose}>
      <View style={styles.body}>
        <OptionChips
          multiple
          columns={2}
          options={OPTIONS.map(({ id, name }) => ({ value: id, title: name, checked: chosen.includes(id) }))}
          onPress={toggle}
        />
        <SheetButtons onPress={() => setChosen([])} onConfirm={confirm} />
      </View>
    </TallSheet>
  );
}

const styles = StyleSheet.create({ sheet: { height: 'auto' }, body: { gap: 24, padding: 12 } });
