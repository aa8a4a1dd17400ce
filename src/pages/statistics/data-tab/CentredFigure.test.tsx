/*
 * Renders rises and falls in two locales and compares their colours with each other, so the test
 * does not depend on the colour values of the theme.
 */
import { i18n } from '@client/base/i18n/i18n';
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { CentredFigure } from './CentredFigure';

afterEach(() => {
  i18n.locale = 'en';
});

const colorOf = (change: RegExp) => StyleSheet.flatten(screen.getByText(change).props.style).color;

test('a rise is green and a fall red, and the other way round in Chinese', () => {
  render(
    <>
      <CentredFigure desc={12} />
      <CentredFigure desc={-30} />
    </>,
  );
  const [rise, fall] = [colorOf(/↑/), colorOf(/↓/)];
  expect(rise).not.toBe(fall);

  // The colour is chosen while rendering, so the locale has to change before the next render.
  i18n.locale = 'zh-Hans';
  render(<CentredFigure desc={12} />);
  expect(colorOf(/↑/)).toBe(fall);
  render(<CentredFigure desc={-30} />);
  expect(colorOf(/↓/)).toBe(rise);
});
