/*
 * Tells whether area control is switched on and checks styles against the customers they are
 * reserved for. The switch is a parameter of the account set, while the check itself goes by the
 * reservations alone and does not read that switch.
 */
import { areaControlOps } from '@client/contract/areaControl';
import { answer } from '../core/answer';
import { styles } from '../seed/goods';
import { reservedStyles } from '../seed/styleRules';

export const areaControlAnswers = [
  answer(areaControlOps.access, (_, { set }) => ({
    success: true,
    data: { sandboxAllowed: set.param('sc_area_control') === '1' },
  })),
  answer(areaControlOps.validators, () => ({ data: [{ code: 'reserved-style' }] })),
  answer(areaControlOps.validate, ({ customerId, styleIds }, { set }) => {
    // Repeated ids count once, also when one is a number and the other a string. A style fails
    // only if it is reserved for someone other than this customer; one without a reservation
    // passes.
    const failures = [...new Set(styleIds.map(String))].filter((id) => {
      const reserved = set.table(reservedStyles).find(id);
      return reserved !== undefined && reserved.dwid !== customerId;
    });
    const codes = failures.map((id) => set.table(styles).get(id).code).join(', ');
    const message = set.say([
      `${codes} 在该区域已由其他客户专营`,
      `${codes} is reserved for another customer in this area`,
    ]);
    return { valid: !failures.length, message: failures.length ? message : '', failures };
  }),
];
