import { createAtom } from 'mobx';
import { container } from './storeContainer';

/** An optional service that a higher layer registers at start-up. Callers must handle its absence. */
export class ServiceSlot<Service> {
  private readonly filled = createAtom('ServiceSlot');

  constructor(private readonly name: string) {}

  /** `find` is called on every use, because most services are dropped with the session. */
  fill(find: () => Service): void {
    container.register<Service>(this.name, { useFactory: find });
    this.filled.reportChanged();
  }

  /** Observers are updated when the service is registered. */
  get service(): Service | undefined {
    this.filled.reportObserved();
    return container.isRegistered(this.name) ? container.resolve<Service>(this.name) : undefined;
  }
}
