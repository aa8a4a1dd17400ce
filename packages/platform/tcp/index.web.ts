/*
 * Rejects connecting and listening, since browsers offer no raw TCP sockets.
 */
import { UnavailableError } from '../unavailable';
import type { Tcp } from './types';

const unavailable = () => Promise.reject(new UnavailableError('TCP'));

export const tcp: Tcp = { connect: unavailable, listen: unavailable };
