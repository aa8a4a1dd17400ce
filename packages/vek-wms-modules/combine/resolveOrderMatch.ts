/** Whether an order needs goods, and whether the given pieces are enough for it. */
export const resolveOrderMatch = (covered = 0, required = 0) => ({
  show: required > 0,
  matched: covered >= required,
});
