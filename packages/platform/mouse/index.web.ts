export const hasMouse = matchMedia('(any-pointer: fine)').matches;
