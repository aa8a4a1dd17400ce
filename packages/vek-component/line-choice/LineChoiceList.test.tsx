/*
 * Renders a LineChoiceList over one bill of three lines and checks which rows render again, what
 * is reported as refused and what ends up chosen. The steps build on each other, since they act on
 * the same LineChoice.
 */
import { LocalizationProvider } from '@client/base/i18n/localization';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { KeyboardProvider } from '../number-keys/KeyboardProvider';
import { typeNumber } from '../number-keys/testKeys';
import { EText } from '../text/EText';
import { LineChoice } from './LineChoice';
import { LineChoiceList } from './LineChoiceList';

const lines = ['S', 'M', 'L'].map((size) => ({ size, owed: 2 }));

test('a step or a typed number renders its own line again, and a refused one is reported', () => {
  const choice = new LineChoice<(typeof lines)[number], string>(() => [{ id: '1', head: 'Bill 1', lines }], {
    idOf: ({ size }) => size,
    startOf: () => 1,
    limitsOf: ({ owed }) => ({ highest: owed }),
  });
  const onRefused = jest.fn();
  const rendered: string[] = [];
  render(
    <LocalizationProvider>
      <KeyboardProvider>
        <LineChoiceList
          choice={choice}
          titles={{ sizeName: 'Size' }}
          renderHead={(head) => <EText>{head}</EText>}
          lineProps={({ size }) => {
            // lineProps runs in the render of a line's row, so this logs which rows rendered.
            rendered.push(size);
            return { textAttr: { sizeName: size } };
          }}
          onRefused={onRefused}
        />
      </KeyboardProvider>
    </LocalizationProvider>,
  );
  // Drops the entries of the first render, so that only later renders count.
  rendered.length = 0;

  fireEvent.press(screen.getByTestId('line_M_plus'));
  // 5 is above the highest of 2, so L is reported, and its row isn't among those rendered again.
  typeNumber('line_L', '5');
  expect(onRefused).toHaveBeenCalledWith({ tooHigh: [lines[2]], tooLow: [] }, true);
  fireEvent.press(screen.getByRole('checkbox', { name: 'M' }));
  expect(new Set(rendered)).toEqual(new Set(['M']));
  expect(choice.chosen).toEqual([{ line: lines[1], quantity: 2 }]);

  fireEvent.press(screen.getByRole('checkbox', { name: 'Select all' }));
  // A typed 0 leaves the lines checked, with a total of 0.
  typeNumber('header_1', '0');
  expect([choice.checkedAll, choice.checkedTotalNum]).toEqual([true, 0]);
});
