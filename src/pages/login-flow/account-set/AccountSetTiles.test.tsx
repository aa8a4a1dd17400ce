/*
 * Checks that the tiles accept one choice at a time and mark the account set of the running
 * session.
 */
import { container } from '@client/base/container/storeContainer';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { UserStore } from '@/core/session/UserStore';
import { AccountSetTiles } from './AccountSetTiles';

/**
 * North gets id 0 and South id 1, both as strings.
 */
const accountSets = ['North', 'South'].map((shortName, index) => ({
  id: `${index}`,
  bizUnitId: `${index}`,
  bizTenantSn: '88',
  shortName,
}));

test('ignores other choices while an account set is being entered', async () => {
  // Never settles, so the second tap falls into the pending first choice.
  const onChoose = jest.fn(() => new Promise(() => {}));
  render(<AccountSetTiles accountSets={accountSets} onChoose={onChoose} />);
  await act(async () => {
    fireEvent.press(screen.getByText('North'));
    fireEvent.press(screen.getByText('South'));
  });
  expect(onChoose.mock.calls).toEqual([[accountSets[0]]]);
});

test("the session's account set is marked", () => {
  const userStore = container.resolve(UserStore);
  runInAction(() => {
    // A number, while the list holds the string "1"; the two must still match.
    userStore.bizUnitId = 1;
  });
  // Without a login no tile is marked.
  userStore.setIsLogin(true);
  render(<AccountSetTiles accountSets={accountSets} onChoose={() => {}} />);
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent(/South.*Current/);
});
