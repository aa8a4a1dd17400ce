/** Android measures covered rows like any other. */
export const RecycledCell = undefined;
