/*
 * Tells whether an account set can sign electronically and gives a bill or statement a contract
 * number with links to a QR code image. Both signing answers go through `contractFor`, which
 * checks the right and the status before it finds or adds the contract. The image is kept by the
 * service and read back by its file id.
 */
import { type Contract, ESignStatus, eSignatureOps } from '@client/contract/eSignature';
import { toBuffer } from 'qrcode';
import { bookOf } from '../book/bookOf';
import { saleKind } from '../book/kinds/sale';
import { defineTable } from '../core/AccountSet';
import { lineUrls } from '../core/addresses';
import { answer, type Call } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { requireRight } from '../core/rights';
import { partners } from '../seed/partners';

/** The account sets whose service is not simply open. */
const statusByAccountSet: Record<string, ESignStatus> = {
  '7002': ESignStatus.NOT_OPENED,
  '7003': ESignStatus.BALANCEALERT,
};

/** `subject` names the signed bill or statement. */
const contracts = defineTable<{ id: string; subject: string }>('contracts', () => []);

/**
 * An account set outside the map counts as opened. Only NOT_OPENED stops signing; BALANCEALERT is
 * merely reported.
 */
const statusOf = ({ set }: Call) => statusByAccountSet[set.profile.epid] ?? ESignStatus.SUCCESS;

/** A bill or statement that is signed again keeps its contract. */
async function contractFor(subject: string, call: Call): Promise<Contract> {
  const { set, service, origin } = call;
  requireRight(call);
  if (statusOf(call) === ESignStatus.NOT_OPENED)
    throw new Refusal(['尚未开通电子签名', 'The e-signature service has not been opened.']);
  const table = set.table(contracts);
  const { id } = table.all().find((contract) => contract.subject === subject) ?? table.add({ subject });
  // Id 42 becomes HT000042, and an id of more than six digits is kept whole.
  const contractNo = `HT${id.padStart(6, '0')}`;
  const bytes = await toBuffer(`${origin}/amktweb/sign?contractNo=${contractNo}`, { width: 480, margin: 1 });
  const fileId = service.keepFile({ type: 'image/png', bytes });
  return {
    contractNo,
    miniProgramCodeUrl: lineUrls(origin).map((line) => `${line}/readFile.do?fileid=${fileId}`),
  };
}

export const eSignatureAnswers = [
  answer(eSignatureOps.status, (_, call) => ({ data: { status: statusOf(call) } })),
  answer(eSignatureOps.signBill, async ({ pk }, call) => ({
    data: await contractFor(bookOf(call.set).get(pk, saleKind).id, call),
  })),
  answer(eSignatureOps.signStatement, async ({ jsonParam }, call) => {
    call.set.table(partners).get(String(jsonParam['clientid'] || jsonParam['customerid']));
    // The whole parameter as text is the subject, so a statement finds its earlier contract only
    // with the same values in the same key order.
    const contract = await contractFor(JSON.stringify(jsonParam), call);
    return { data: { ...contract, docId: `doc-${contract.contractNo}` } };
  }),
];
