type Codes = readonly (string | null | undefined)[] | null | undefined;

/** The codes without empty entries and repeats. */
export const dedupeUniCodes = (codes: Codes): string[] => [
  ...new Set(codes?.filter((code): code is string => Boolean(code))),
];

/** The codes as a request sends them: joined by ",", or absent. */
export const joinUniCodes = (codes: Codes): string | undefined =>
  dedupeUniCodes(codes).join(',') || undefined;

/** As many codes as pieces were counted. */
export const truncateUniCodes = (codes: Codes, count: unknown): string[] =>
  dedupeUniCodes(codes).slice(0, Math.abs(Number(count)) || 0);

interface CheckedLine {
  __checkNum?: number | string;
  verifyNum?: number | string;
  uniCode?: Codes;
}

/** Whether a check has to be sent: its count differs from the stored one, or it has codes. */
export const shouldSubmitCheckItem = ({ __checkNum, verifyNum, uniCode }: CheckedLine): boolean =>
  __checkNum !== verifyNum || dedupeUniCodes(uniCode).length > 0;

interface PickedLine {
  locatNumOpBillId?: number | string;
  locatNumOpDetId?: number | string;
  __pickedNum?: number;
  uniCode?: Codes;
}

/** The details of a request that takes picked goods off their locations. */
export function buildLocatOffDetails(lines: readonly PickedLine[] = []) {
  return lines.map(({ locatNumOpBillId, locatNumOpDetId, __pickedNum = 0, uniCode }) => {
    const uniCodes = joinUniCodes(uniCode);
    return { locatNumOpBillId, locatNumOpDetId, actualNum: __pickedNum, ...(uniCodes && { uniCodes }) };
  });
}
