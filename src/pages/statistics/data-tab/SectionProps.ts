export interface SectionProps {
  /** Whether this is the section on the screen. */
  isShown: boolean;
}
