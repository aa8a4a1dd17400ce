import type { ComponentType, JSXElementConstructor } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { RouteName } from '@/core/navigation/RouteParamList';

// biome-ignore lint/suspicious/noExplicitAny: `defineRoutes` has checked the props of each screen
export type Page = ComponentType<any>;

/** Loads a page's code; called when the route is first opened. */
export type PageLoader = () => Promise<Page>;

export type RouteTable = Record<string, PageLoader>;

type CheckedRoute<Name> = Name extends RouteName
  ? () => Promise<JSXElementConstructor<ScreenProps<Name>>>
  : never;

/** A route must be declared in `RouteParamList`, and its screen must accept those parameters. */
export function defineRoutes<Names extends string>(table: { [Name in Names]: CheckedRoute<Name> }) {
  return table as Record<Names, PageLoader>;
}

type NamesIn<Table> = Table extends unknown ? keyof Table : never;

type Duplicates<Tables> = Tables extends [infer First, ...infer Rest]
  ? (keyof First & NamesIn<Rest[number]>) | Duplicates<Rest>
  : never;

type WithoutDuplicates<Tables> = [Duplicates<Tables>] extends [never]
  ? unknown
  : { duplicateRoute: Duplicates<Tables> };

/** Joins route tables. A name in two of them is a type error. */
export function joinRoutes<Tables extends RouteTable[]>(
  tables: [...Tables] & WithoutDuplicates<Tables>,
): Record<NamesIn<Tables[number]>, PageLoader> {
  return Object.assign({}, ...tables);
}
