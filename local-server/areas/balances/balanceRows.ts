/** A filter by the sign of a balance, whose codes differ between the lists. */
export const bySign =
  <Field extends string>(field: Field, codes: { debts: string; credits: string }) =>
  (row: { [Name in Field]?: string }, code: string): boolean => {
    const balance = Number(row[field]);
    if (code === codes.debts) return balance < 0;
    return code !== codes.credits || balance > 0;
  };

export const debtsFirst = (a: { balance: string }, b: { balance: string }) =>
  Number(a.balance) - Number(b.balance);
