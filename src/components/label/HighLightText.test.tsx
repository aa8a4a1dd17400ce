import { render, screen } from '@testing-library/react-native';
import { HighLightText } from './HighLightText';

test('every occurrence is highlighted, literally and in any case', () => {
  render(<HighLightText text="a+(x, A+(y" highlight="a+(" />);
  expect(screen.getByText('a+(')).toHaveStyle({ fontWeight: 'bold' });
  expect(screen.getByText('A+(')).toHaveStyle({ fontWeight: 'bold' });
});
