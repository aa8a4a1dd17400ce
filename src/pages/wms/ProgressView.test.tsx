/*
 * Checks that text, out-of-range numbers and missing values are all shown as a percentage between
 * 0 and 100.
 */
import { render, screen } from '@testing-library/react-native';
import { ProgressView } from './ProgressView';

test.each([
  ['33.30', '33.3%'],
  [100.5, '100%'],
  [-5, '0%'],
  ['abc', '0%'],
  [undefined, '0%'],
])('progress %s is shown as %s', (progress, text) => {
  render(<ProgressView progress={progress} />);
  screen.getByText(text);
});
