/**
 * The parameters of every route, by name. Each table in `src/app/routes` adds its routes by declaration merging, so
 * a parameter type can come from any layer without this module importing it.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface RouteParamList {}

export type RouteName = keyof RouteParamList;

export type RouteParams<Name extends RouteName> = RouteParamList[Name];

/** The routes that can be opened without parameters. */
export type PlainRouteName = RouteAccepting<undefined>;

/** The routes that can be opened with `Params`. */
export type RouteAccepting<Params> = {
  [Name in RouteName]: [Params] extends [RouteParamList[Name]] ? Name : never;
}[RouteName];

/** A function that opens a route. The parameters can be omitted only where the route's type allows it. */
export interface OpenRoute {
  (name: PlainRouteName): void;
  <Name extends RouteName>(name: Name, params: RouteParams<Name>): void;
}

/** A route with its parameters, as stored in a menu or a table of functions. */
export type RouteLink = {
  [Name in RouteName]: { screen: Name } & (undefined extends RouteParams<Name>
    ? { payLoad?: RouteParams<Name> }
    : { payLoad: RouteParams<Name> });
}[RouteName];
