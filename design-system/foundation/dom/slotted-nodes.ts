/** What the runtime notes at the nodes of an element that has no shadow root. */
interface NotedNode extends ChildNode {
  /** The element that has rendered it. */
  's-hn'?: string;
  /** It is a slot. */
  's-sr'?: boolean;
  /** It holds the place of what will be rendered. */
  's-cn'?: boolean;
  /** At a page's own node: its mark, its slot and whose slot that is. */
  's-ol'?: NotedNode;
  's-sn'?: string;
  's-sh'?: string;
  /** At a mark: the node that it stands for. */
  's-nr'?: NotedNode;
}

interface Host extends HTMLElement {
  /** With what it has rendered; `childNodes` holds the page's own nodes only. */
  __childNodes: NodeListOf<NotedNode>;
}

/**
 * The nodes that a page has put into an element which has no shadow root, but a slot. The runtime finds them again by marks, one for
 * each of them, and sets these when a page uses the methods of the element. It never hears of the others, such as `after()` of a
 * neighbour. So it is the place of a node that counts, and the marks follow.
 */
export function slottedNodes(host: Host): ChildNode[] {
  const content = [...host.__childNodes];
  const isOfPage = (node: NotedNode) => !node['s-cn'] && !node['s-nr'] && node['s-hn'] !== host.tagName;
  const slot = findSlot(content, host.tagName);
  if (!slot) {
    return content.filter(isOfPage);
  }
  const nodes = nodesIn(slot).filter(isOfPage);
  const marks = content.filter((node) => node['s-nr']);
  if (marks.length !== nodes.length || marks.some((mark, index) => mark['s-nr'] !== nodes[index])) {
    marks.forEach(removeMark);
    for (const node of nodes) {
      setMark(node, host);
    }
  }
  return nodes;
}

function findSlot(nodes: Iterable<NotedNode>, owner: string): NotedNode | undefined {
  for (const node of nodes) {
    const isSlot = node['s-sr'] && node['s-hn'] === owner;
    const slot = isSlot ? node : findSlot((node as Partial<Host>).__childNodes ?? node.childNodes, owner);
    if (slot) {
      return slot;
    }
  }
  return undefined;
}

/** They follow the slot, which may stand in that of another element itself. */
function nodesIn(slot: NotedNode): NotedNode[] {
  const nodes: NotedNode[] = [];
  for (let node = slot.nextSibling; node && !nodes.at(-1)?.['s-sr']; node = node.nextSibling) {
    nodes.push(node);
  }
  return nodes;
}

function setMark(node: NotedNode, host: Host) {
  if (node['s-ol']) {
    removeMark(node['s-ol']);
  }
  const mark: NotedNode = document.createTextNode('');
  mark['s-nr'] = node;
  Object.assign(node, { 's-ol': mark, 's-sn': '', 's-sh': host.tagName });
  Node.prototype.appendChild.call(host, mark);
}

function removeMark(mark: NotedNode) {
  mark.remove();
  const node = mark['s-nr']!;
  // Another element may have taken it over.
  if (node['s-ol'] === mark) {
    node['s-ol'] = undefined;
  }
}

/** The methods of such an element that the runtime leaves out or gets wrong. */
export function addSlotMethods(prototype: HTMLElement): void {
  Object.assign(prototype, {
    prepend(this: HTMLElement, ...nodes: (Node | string)[]) {
      const fragment = document.createDocumentFragment();
      fragment.append(...nodes);
      this.insertBefore(fragment, this.firstChild);
    },
    removeChild(this: HTMLElement, child: ChildNode) {
      if (!isIn(this, child)) {
        return Node.prototype.removeChild.call(this, child);
      }
      child.remove();
      return child;
    },
    replaceChild(this: HTMLElement, node: Node, child: ChildNode) {
      if (!isIn(this, child)) {
        return Node.prototype.replaceChild.call(this, node, child);
      }
      child.replaceWith(node);
      return child;
    },
    replaceChildren(this: HTMLElement, ...nodes: (Node | string)[]) {
      this.textContent = '';
      this.append(...nodes);
    },
  });
}

const isIn = (host: HTMLElement, child: ChildNode) => [...host.childNodes].includes(child);
