import { container } from './storeContainer';

/**
 * The place of a service that a room further out brings with it. Who needs the service asks at each call and does
 * without while there is none.
 */
export class ServiceSlot<Service> {
  constructor(private readonly name: string) {}

  /** `find` is asked at each use: most services end with the session. */
  fill(find: () => Service): void {
    container.register<Service>(this.name, { useFactory: find });
  }

  get service(): Service | undefined {
    return container.isRegistered(this.name) ? container.resolve<Service>(this.name) : undefined;
  }
}
