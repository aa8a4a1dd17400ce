import { biometrics } from '@client/platform/biometrics/simulator';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { masterNavigator } from '@/core/navigation/masterNavigator';

/** Logs in on the login page of an English client, and waits for the home page's navigator. */
export async function logIn(mobile: string): Promise<void> {
  // Otherwise the login ends with a question.
  biometrics.availability = { available: false };
  fireEvent.press(await screen.findByText('Password'));
  fireEvent.changeText(await screen.findByPlaceholderText('Mobile number'), mobile);
  fireEvent.changeText(screen.getByPlaceholderText('Password'), '123456');
  fireEvent.press(await screen.findByText('Sign in'));
  await waitFor(() => {
    for (const button of screen.queryAllByText('Agree and continue')) fireEvent.press(button);
    expect(masterNavigator.knows('SaleBillForm')).toBe(true);
  });
}
