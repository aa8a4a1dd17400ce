/*
 * Follows a code typed by a scanner in the web variant of the offer, through the confirmation, to
 * the page that receives it.
 */
import { codesTypedOnKeys } from '@client/platform/handheld-scanner/codesTypedOnKeys';
import { act, screen } from '@testing-library/react-native';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { pressText } from '../testing/pressText';
import { renderPage } from '../testing/renderPage';

// The plain module renders nothing, so the test puts the web variant in its place.
jest.mock('./ScannerOffer', () => jest.requireActual('./ScannerOffer.web'));

test('a page that keeps what is scanned gets the code that has led to the handheld mode', async () => {
  await renderPage('VAVUzo_OnShellForm', undefined, { login: ENGLISH_LOGIN });
  await act(async () => codesTypedOnKeys.report('CWN:A-01'));
  await screen.findByText(/^The scanner needs/);
  await pressText('Confirm');
  // The page shows the code without its `CWN:` prefix.
  await screen.findByText('A-01');
});
