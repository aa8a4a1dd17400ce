import { locationOps } from '@client/contract/locations';
import { answer } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { locations } from '../seed/locations';

export const locationAnswers = [
  answer(locationOps.info, ({ invId, locatId, locatName, locatNo }, { set }) => {
    const location = set
      .table(locations)
      .all()
      .filter((one) => one.invId === invId)
      .find((one) => one.id === locatId || one.name === locatName || one.locatNo === locatNo);
    if (!location) throw new Refusal('库位不存在');
    return { data: location };
  }),
];
