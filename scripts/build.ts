/*
 * Builds the web client if necessary and prints its folder.
 */
import './supportedNode';
import path from 'node:path';
import { buildClient } from './buildClient';
import { command, root } from './command';

command(async () => {
  console.log(`The web client is in ${path.relative(root, await buildClient())}`);
});
