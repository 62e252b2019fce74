// The kit's elements in the JSX of React, with the names under which React sets their properties and hears their events.
import { type HTMLAttributes, type RefAttributes } from 'react';
import { type JSX as Kit } from 'vorno-design-system';

type Tags = Kit.IntrinsicElements;

type WithEventNames<Props> = {
  [Name in keyof Props as Name extends `on${infer Event}` ? `on${Uncapitalize<Event>}` : Name]: Props[Name];
};

type Elements = {
  [Tag in keyof Tags]: WithEventNames<Tags[Tag]> &
    RefAttributes<HTMLElementTagNameMap[Tag]> &
    Omit<HTMLAttributes<HTMLElementTagNameMap[Tag]>, keyof Tags[Tag]>;
};

declare module 'react' {
  namespace JSX {
    interface IntrinsicElements extends Elements {
      'vorno-table-cell': HTMLAttributes<HTMLElement> & RefAttributes<HTMLElement>;
    }
  }
}
