import { XMLParser, XMLValidator } from 'fast-xml-parser';

export interface XmlElement {
  name: string;
  attributes: Partial<Record<string, string>>;
  /** The element's own text, exactly as written. */
  text: string;
  children: XmlElement[];
}

export class TemplateError extends Error {
  override readonly name = 'TemplateError';
}

/** One key is the element's name and holds its child nodes. */
type ParsedNode = { ':@'?: Record<string, string>; '#text'?: string } & Record<string, ParsedNode[]>;

// By default the parser trims blanks and turns "007" into a number.
const parser = new XMLParser({
  preserveOrder: true,
  ignoreAttributes: false,
  attributeNamePrefix: '',
  trimValues: false,
  parseTagValue: false,
  ignoreDeclaration: true,
  ignorePiTags: true,
  // Also decodes numeric character references.
  htmlEntities: true,
});

const elementsOf = (nodes: ParsedNode[]): XmlElement[] =>
  nodes.flatMap(({ ':@': attributes = {}, '#text': _, ...element }) =>
    Object.entries(element).map(([name, children]) => ({
      name,
      attributes,
      text: children.map((child) => child['#text'] ?? '').join(''),
      children: elementsOf(children),
    })),
  );

/** Returns the root element. Throws a `TemplateError` unless the text is well-formed and has that one root. */
export function _parseXml(xml: string, rootName = 'main'): XmlElement {
  const source = xml.trimStart();
  // The parser alone accepts broken XML.
  const verdict = XMLValidator.validate(source);
  if (verdict !== true) throw new TemplateError(`${verdict.err.msg} (line ${verdict.err.line})`);
  const [root, second] = elementsOf(parser.parse(source));
  if (root?.name !== rootName || second)
    throw new TemplateError(`The root element must be one <${rootName}>`);
  return root;
}

export const childrenNamed = (element: XmlElement, name: string): XmlElement[] =>
  element.children.filter((child) => child.name === name);

const MOST_COPIES = 99;

/** The root's `copies` attribute; 1 without it. */
export const copiesOf = (root: XmlElement): number =>
  Math.min(Math.max(Number.parseInt(root.attributes.copies ?? '', 10) || 1, 1), MOST_COPIES);
