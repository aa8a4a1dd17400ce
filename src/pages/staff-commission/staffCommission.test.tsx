/*
 * Runs the commission screens against a local test service, from the ranking with its detail sheet
 * to the rule cards and the rule form. The tests press and type as a user would, then check the
 * visible text, the current route and the calls that the service recorded. Where one screen lies
 * over another, they query hidden elements too.
 */
import { numberUtil } from '@client/base/math/numberUtil';
import { commissionOps } from '@client/contract/commission';
import { permissionMap } from '@client/contract/permissions';
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testRequester } from '../../../local-server/testRequester';

const login = '13800000015';

/**
 * Waits until a button of that name exists and presses the last match, as the same name can occur
 * more than once in the tree.
 */
const press = async (name: string | RegExp) =>
  fireEvent.press((await screen.findAllByRole('button', { name })).at(-1)!);

test("the detail sheet shows the row's commission for the chosen shop and period", async () => {
  const service = await renderPage('StaffCommission', undefined, { login });
  await screen.findByText('Rule: Sales tiers');
  await press('Last 7 days');
  await press('All shops');
  fireEvent.press(await screen.findByText('Riverside Arcade'));
  // Mia Walker leaves the ranking once the shop filter has taken effect. Pressing a row before
  // that could open the sheet from the old list.
  await waitFor(() => expect(screen.queryByText('Mia Walker')).toBeNull());
  fireEvent.press(await screen.findByText('Jack Turner'));

  await screen.findByText('Staff no.: Y004 Job role: Salesperson');
  await screen.findByText('By sales->Percentage->Tiers');
  // The dates depend on the day of the run, so they are read from the latest ranking call instead
  // of being written down. The array in the expectation also demands that the detail was asked for
  // exactly once.
  const { prodate1, prodate2 } = service.callsOf(commissionOps.ranking).at(-1)!.params;
  const scope = { id: '104', shopid: '2', prodate1: String(prodate1), prodate2: String(prodate2) };
  expect(service.callsOf(commissionOps.detail)).toMatchObject([{ params: scope }]);
  const { data } = await testRequester(service, login)(commissionOps.detail, scope);
  // In the ranking, in the totals and in the row of the tier.
  expect(
    screen.getAllByText(numberUtil.toThousands(data?.performance), { includeHiddenElements: true }),
  ).toHaveLength(3);
});

test('cards enable, stop and void rules, and the ranking follows', async () => {
  await renderPage('StaffCommission', undefined, { login });
  await press('Rules');
  const card = (id: number) => within(screen.getByTestId(`rule_${id}`));
  // Stops rule 1. The ranking below then has no enabled rule to show, until rule 2 is enabled from
  // its card.
  await press('Disable');
  await press('Confirm');
  await waitFor(() => card(1).getByText('Disabled'));
  await screen.findByText('No rule is enabled', { includeHiddenElements: true });
  fireEvent.press(card(2).getByText('Enable'));
  await press('Confirm');
  await waitFor(() => card(2).getByText('In use'));
  await screen.findByText('Rule: Clearance season', { includeHiddenElements: true });

  // The swipe entries are in the tree even while hidden, so no swipe is needed. The first one
  // belongs to Clearance season, the rule that is gone afterwards.
  fireEvent.press(screen.getAllByText('Void', { includeHiddenElements: true })[0]!);
  await press('Confirm');
  // The list is empty for a moment while it reloads.
  await waitFor(() => {
    // Asking for the remaining rule first keeps the check from passing on the empty list.
    screen.getByText('Sales tiers');
    expect(screen.queryByText('Clearance season')).toBeNull();
  });
});

test('the form sends no faulty rule, stays open after a failure, and reloads the list after a save', async () => {
  const service = await renderPage('StaffCommissionRuleConfigList', undefined, { login });
  await press(/Clearance season/);
  fireEvent.changeText(await screen.findByDisplayValue('Clearance season'), 'Winter sale');
  fireEvent.changeText(screen.getByLabelText('Rate, % 2'), '-1');
  await press('Save');
  await screen.findByText(/0 or more/);
  expect(service.callsOf(commissionOps.saveRule)).toEqual([]);

  fireEvent.changeText(screen.getByLabelText('Rate, % 2'), '4');
  // Makes the service answer a save with an error, to show that the form stays open and can be
  // sent again.
  service.fail(commissionOps.saveRule, { code: -1, msg: 'Busy' });
  // The button ignores presses for a moment after each one.
  const saveUntil = (count: number) =>
    waitFor(() => {
      // Presses again only while the call is still missing, so that the retries of `waitFor` do
      // not send a further save. Counts are totals: 1 is the failed save, 2 includes the one that
      // succeeds.
      if (service.callsOf(commissionOps.saveRule).length < count) fireEvent.press(screen.getByText('Save'));
      expect(service.callsOf(commissionOps.saveRule)).toHaveLength(count);
    });
  await saveUntil(1);
  await screen.findByText('Busy');
  await press(/^(OK|Confirm)$/);
  expect(currentRoute().name).toBe('StaffCommissionRuleConfigForm');

  await saveUntil(2);
  await waitFor(() => within(screen.getByTestId('rule_2')).getByText('Winter sale'));
  expect(currentRoute().name).toBe('StaffCommissionRuleConfigList');
});

// The press lands on the card body, which here opens the detail sheet. The tier bounds prove that
// it opened, and the unchanged route proves that the form did not.
test('without the right to edit staff, a card only shows its rule', async () => {
  await renderPage('StaffCommissionRuleConfigList', undefined, {
    login,
    withoutRights: [permissionMap.basicMessage.staff.edit.id],
  });
  await screen.findByText('Sales tiers');
  expect(screen.queryByText('Enable')).toBeNull();
  await press(/Sales tiers/);
  await screen.findByText('20,000 - 100,000');
  expect(currentRoute().name).toBe('StaffCommissionRuleConfigList');
});
