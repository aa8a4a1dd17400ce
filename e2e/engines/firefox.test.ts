import { programsOf } from './engines';
import { openFirefox } from './firefox';
import { testSale } from './sale';

const programs = programsOf('Firefox');
testSale('Firefox', programs && (() => openFirefox(programs)));
