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
  __lastChild: ChildNode | null;
}

/** Looked for once: among thousands of nodes it would take long. */
const slots = new WeakMap<Host, NotedNode>();

/** The nodes that a page has put into an element which has no shadow root, but a slot. They follow that slot. */
export function slottedNodes(host: Host): ChildNode[] {
  const slot = slotOf(host);
  const nodes: NotedNode[] = [];
  let node: NotedNode | null | undefined = slot ? slot.nextSibling : host.__childNodes[0];
  // The slot may stand in that of another element itself.
  for (; node && !nodes.at(-1)?.['s-sr']; node = node.nextSibling) {
    if (isOfPage(node, host)) {
      nodes.push(node);
    }
  }
  return nodes;
}

const isOfPage = (node: NotedNode, host: Host) =>
  !node['s-cn'] && !node['s-nr'] && node['s-hn'] !== host.tagName;

function slotOf(host: Host): NotedNode | undefined {
  let slot = slots.get(host);
  if (!slot || !host.contains(slot)) {
    slot = findSlot(host.__childNodes, host.tagName);
    if (slot) {
      slots.set(host, slot);
    }
  }
  return slot;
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

/**
 * Where an element renders anew or is copied, the runtime finds these nodes by marks, one for each. It is the place of a node that
 * counts, since pages also use methods that the runtime never hears of, such as `after()` of a neighbour: the marks follow.
 */
export function markSlottedNodes(host: Host): void {
  if (!slotOf(host)) {
    return;
  }
  const nodes: NotedNode[] = slottedNodes(host);
  const marks = [...host.__childNodes].filter((node) => node['s-nr']);
  if (marks.length !== nodes.length || marks.some((mark, index) => mark['s-nr'] !== nodes[index])) {
    marks.forEach(removeMark);
    for (const node of nodes) {
      setMark(node, host);
    }
  }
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

/** The methods of such an element that the runtime leaves out, gets wrong or makes slow. */
export function addSlotMethods(prototype: HTMLElement): void {
  const { appendChild, cloneNode, insertBefore } = prototype;
  Object.assign(prototype, {
    appendChild(this: Host, node: Node) {
      const slot = slotOf(this);
      const parent = slot?.parentElement as Partial<Host> | undefined;
      let last = parent?.__lastChild ?? parent?.lastChild;
      while (last && last !== slot && !isOfPage(last, this)) {
        last = last.previousSibling;
      }
      if (!last) {
        return appendChild.call(this, node);
      }
      last.after(node);
      return node;
    },
    cloneNode(this: Host, deep?: boolean) {
      markSlottedNodes(this);
      return cloneNode.call(this, deep);
    },
    insertBefore(this: Host, node: Node, child: ChildNode | null) {
      if (!child || !isSlottedIn(this, child)) {
        return insertBefore.call(this, node, child);
      }
      child.before(node);
      return node;
    },
    prepend(this: HTMLElement, ...nodes: (Node | string)[]) {
      const fragment = document.createDocumentFragment();
      fragment.append(...nodes);
      this.insertBefore(fragment, this.firstChild);
    },
    removeChild(this: Host, child: ChildNode) {
      if (!isSlottedIn(this, child)) {
        return Node.prototype.removeChild.call(this, child);
      }
      child.remove();
      return child;
    },
    replaceChild(this: Host, node: Node, child: ChildNode) {
      if (!isSlottedIn(this, child)) {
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

/** As `slottedNodes` would tell, but at once. */
export function isSlottedIn(host: Host, node: NotedNode): boolean {
  return node.parentElement === (slotOf(host)?.parentElement ?? host) && isOfPage(node, host);
}
