/** A device draws its scroll bars over the content. */
export const scrollBarWidth = (): number => 0;
