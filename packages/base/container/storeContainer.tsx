export { container, inject, injectable, singleton } from 'tsyringe';
