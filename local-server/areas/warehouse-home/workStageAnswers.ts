/*
 * Lets warehouse staff choose a work stage and records which picking bills pass through it.
 * `choose` stores one stage per staff member, `chosenStage` reads it back, and `record` uses it to
 * add a trace, so a choice should precede recording.
 */
import { permissionMap } from '@client/contract/permissions';
import { type WorkStageWarning, warehouseHomeOps } from '@client/contract/warehouseHome';
import { bookOf } from '../../book/bookOf';
import { pickingBillKind } from '../../book/kinds/pickingBill';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { chosenStages, workStages, workTraces } from '../../seed/workStages';

const IN_USE = '0';

function chosenStage({ set, session }: Call) {
  const chosen = set.table(chosenStages).find(session.login.staffId);
  // Undefined if the staff member has not chosen yet.
  return chosen && set.table(workStages).get(chosen.stageId);
}

function choose(call: Call, stageId: string) {
  const { set, session } = call;
  const { flag } = set.table(workStages).get(stageId);
  // Checked only when choosing. A stage that is disabled later stays chosen, which is why `record`
  // looks at the flag again.
  if (flag !== IN_USE) throw new Refusal(['该作业环节已停用', 'This work stage is disabled.']);
  const id = session.login.staffId;
  const chosen = set.table(chosenStages);
  if (chosen.find(id)) chosen.change(id, { stageId });
  else chosen.add({ id, stageId });
}

function record(call: Call, id: string) {
  requireRight(call, permissionMap.warehouse.workStage);
  const { set, session } = call;
  const pickingBillId = bookOf(set).getValid(id, pickingBillKind).id;
  const stage = chosenStage(call);
  // A trace is kept even without a stage, under an empty stage id.
  const stageId = stage?.id ?? '';
  const traces = set.table(workTraces);
  // The staff member is not compared: if two people record the same bill at the same stage, the
  // second gets DUPLICATED and no trace is added.
  const isKnown = traces
    .all()
    .some((trace) => trace.pickingBillId === pickingBillId && trace.stageId === stageId);
  if (!isKnown) traces.add({ pickingBillId, stageId, staffId: session.login.staffId });

  // A warning doesn't stop the recording; the trace has been dealt with above.
  const warn: WorkStageWarning | undefined = !stage
    ? 'NO_STAGE'
    : stage.flag === IN_USE
      ? undefined
      : 'STAGE_DISABLED';
  return {
    result: isKnown ? ('DUPLICATED' as const) : ('CREATED' as const),
    ...(warn && { warn }),
    ...(stage && { labelId: stage.id, labelName: stage.name }),
  };
}

export const workStageAnswers = [
  answer(warehouseHomeOps.workStages, (params, { set }) => {
    const stages = set.table(workStages).all();
    const rows = stages.map(({ id, name, flag }) => ({ labelId: id, labelName: name, flag }));
    return pageOf(rows, params);
  }),
  answer(warehouseHomeOps.myWorkStage, (_, call) => {
    const stage = chosenStage(call);
    return { data: stage && { labelId: stage.id, labelName: stage.name } };
  }),
  answer(warehouseHomeOps.setMyWorkStage, ({ jsonParam: { labelId } }, call) => {
    choose(call, String(labelId));
    return {};
  }),
  answer(warehouseHomeOps.recordWorkTrace, ({ jsonParam: { pickingBillId } }, call) => ({
    data: record(call, String(pickingBillId)),
  })),
];
