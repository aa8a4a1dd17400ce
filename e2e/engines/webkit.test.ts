import { programsOf } from './engines';
import { testSale } from './sale';
import { openWebKit } from './webkit';

const programs = programsOf('WebKit');
testSale('WebKit', programs && (() => openWebKit(programs)));
