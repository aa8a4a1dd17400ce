import { update1600000000000 } from './update1600000000000';
import { update1635935105432 } from './update1635935105432';
import { update1709196005845 } from './update1709196005845';
import { update1710747651660 } from './update1710747651660';
import { update1736762853719 } from './update1736762853719';
import { update1750224015149 } from './update1750224015149';
import { update1758787786210 } from './update1758787786210';
import { update1791294165000 } from './update1791294165000';
import { update1791850000000 } from './update1791850000000';
import { update1791878400000 } from './update1791878400000';
import { update1794892800000 } from './update1794892800000';
import { update1795000000000 } from './update1795000000000';

/** In execution order. Each runs once per file. */
export const migrations = [
  update1600000000000,
  update1635935105432,
  update1709196005845,
  update1710747651660,
  update1736762853719,
  update1750224015149,
  update1758787786210,
  update1791294165000,
  update1791850000000,
  update1791878400000,
  update1794892800000,
  update1795000000000,
];
