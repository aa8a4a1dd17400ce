/*
 * Shows a sheet with the given options, marks the one whose id equals `value`, and passes a
 * pressed option to `onChange`. Nothing is fetched or searched, and a single press both chooses
 * and closes.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { ScrollView, StyleSheet } from 'react-native';
import { TallSheet } from '../dialogs/TallSheet';
import type { Entity } from '../form/fieldValues';
import { SelectPageCell } from './SelectPageCell';

interface SelectModalConfig<Option> {
  title?: string;
  /** The id of the current option. */
  value?: Id;
  options: readonly Option[];
  onChange?(option: Option): void;
}

/** Offers one choice among a fixed list of options. */
export function showSelectModal<Option extends Entity>({
  title,
  value,
  options,
  onChange,
}: SelectModalConfig<Option>) {
  // `sheet` is declared further down, which works because a press can come only after `show` has
  // returned. `onChange` runs without waiting for the sheet to be hidden.
  function choose(option: Option) {
    void sheet.hide();
    onChange?.(option);
  }
  const sheet = slideModal.show(
    <TallSheet title={title} style={styles.sheet} onClose={() => sheet.hide()}>
      <ScrollView>
        {options.map((option) => (
          <SelectPageCell
            key={option.id}
            data={option}
            isSelected={sameId(option.id, value)}
            onItemClick={choose}
          />
        ))}
      </ScrollView>
    </TallSheet>,
  );
}

/**
 * The sheet is as tall as its options up to 80% of the height; beyond that they scroll.
 */
const styles = StyleSheet.create({ sheet: { height: 'auto', maxHeight: '80%' } });
