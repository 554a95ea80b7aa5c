import { isWebKit } from 'app/core/device/platform';

/** The translated texts of one element. */
interface Translation {
  /** The app's texts, with their content. */
  texts: Map<Node, string>;
  /** The nodes that the browser shows instead. */
  shown: Set<Node>;
}

const translations = new WeakMap<Node, Translation>();

/** In Safari, the texts and comments that the app has removed since the last report of changes. */
let removedByApp = new WeakSet<Node>();

/**
 * Keeps texts up to date while the browser translates the page. The browser replaces each text by a new node, but the
 * app continues to change the text itself. So this puts the text back into the page, but empty, in front of its
 * translation. Once the app changes one of these texts, or adds or removes anything next to them, the translation is
 * removed, and the browser translates the element's texts again.
 */
export function followTranslations(): void {
  if (isWebKit) noteRemovals();
  let isTranslated = false;
  const observer = new MutationObserver((changes) => {
    isTranslated ||= changes.some((change) => addsFont(change) || isBySafari(change));
    if (isTranslated) follow(changes);
    removedByApp = new WeakSet();
    // Ignore the changes made here.
    observer.takeRecords();
  });
  // Ignore forms of other providers, such as the one for linking a card. In Safari, a form that replaces its own texts
  // looks like a translation.
  observer.observe(document.querySelector('ion-app')!, { childList: true, characterData: true, subtree: true });
}

/**
 * Safari replaces texts by other texts, and so does the app. The only difference is that the app calls `remove`, so
 * this has to be noted even before the first translation.
 */
function noteRemovals(): void {
  const { remove } = CharacterData.prototype;
  CharacterData.prototype.remove = function () {
    removedByApp.add(this);
    remove.call(this);
  };
}

const isBySafari = ({ addedNodes, removedNodes }: MutationRecord) =>
  isWebKit && !addedNodes.length && [...removedNodes].some((node) => isText(node) && !!node.nodeValue && isLost(node));

const addsFont = ({ addedNodes }: MutationRecord) => addedNodes[0]?.nodeName === 'FONT';

/** Whether the browser has removed this node, not the app. */
const isLost = (node: Node) => !node.isConnected && !removedByApp.has(node);

const isText = ({ nodeName }: Node) => nodeName === '#text';

function follow(changes: MutationRecord[]): void {
  const isSafariTranslating = changes.some(isBySafari);
  const changed = new Set(changes.filter(({ type }) => type === 'characterData').map(({ target }) => target));
  for (const [element, own] of byElement(changes)) {
    const translation = translationOf(element);
    const texts = [...translation.texts.keys()];
    const removed = new Set(own.flatMap(({ removedNodes }) => [...removedNodes]));
    const isRetranslated = [...translation.shown].some((node) => removed.has(node));
    const isByBrowser = isSafariTranslating || isRetranslated || own.some(addsFont);
    if (!isByBrowser || texts.some((text) => changed.has(text) || removed.has(text))) showTexts(translation, changed);
    else bringTextsBack(element, own, translation);
  }
}

function byElement(changes: MutationRecord[]): Map<Node, MutationRecord[]> {
  const groups = new Map<Node, MutationRecord[]>();
  for (const change of changes) {
    const element = change.type === 'childList' ? change.target : change.target.parentNode;
    if (!element) continue;
    const group = groups.get(element);
    if (group) group.push(change);
    else groups.set(element, [change]);
  }
  return groups;
}

function translationOf(element: Node): Translation {
  const translation = translations.get(element) ?? { texts: new Map<Node, string>(), shown: new Set<Node>() };
  translations.set(element, translation);
  return translation;
}

/** Shows the texts instead of their translation. `changed` are the texts with new content. */
function showTexts({ texts, shown }: Translation, changed: Set<Node>): void {
  for (const node of shown) node.parentNode?.removeChild(node);
  for (const [text, content] of texts) {
    if (!changed.has(text)) text.nodeValue = content;
    // Add the text again, since the browser only translates what is added.
    const { parentNode, nextSibling } = text;
    parentNode?.removeChild(text);
    parentNode?.insertBefore(text, nextSibling);
  }
  shown.clear();
  texts.clear();
}

/** Puts the texts that the browser has replaced back into their element, but empty. */
function bringTextsBack(element: Node, changes: MutationRecord[], { texts, shown }: Translation): void {
  const added = changes.flatMap(({ addedNodes }) => [...addedNodes]);
  if (!added.length) return;
  const before = childrenBefore(element, changes);
  let previous: Node | null = null;
  for (const node of before) {
    // Safari also removes the comments between texts, which mark where the app inserts elements.
    if (isLost(node) && !shown.has(node) && (isText(node) || node.nodeName === '#comment')) {
      element.insertBefore(node, previous ? previous.nextSibling : element.firstChild);
      if (isText(node)) {
        texts.set(node, node.nodeValue!);
        node.nodeValue = '';
      }
    }
    if (node.parentNode === element) previous = node;
  }
  if (!texts.size) return;
  for (const node of added) {
    if ((isText(node) || node.nodeName === 'FONT') && !before.includes(node)) shown.add(node);
  }
}

/** Returns the child nodes that the element had before these changes. */
function childrenBefore(element: Node, changes: MutationRecord[]): Node[] {
  const children: Node[] = [...element.childNodes];
  for (const { addedNodes, removedNodes, previousSibling } of changes.toReversed()) {
    const start = previousSibling ? children.indexOf(previousSibling) + 1 : 0;
    children.splice(start, addedNodes.length, ...removedNodes);
  }
  return children;
}
