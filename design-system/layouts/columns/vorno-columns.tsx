import { Component, Prop } from '@stencil/core';

/** Lays its children out in columns, row by row. */
@Component({ tag: 'vorno-columns', styleUrl: 'vorno-columns.css', shadow: true })
export class VornoColumns {
  /** Any CSS template of grid columns. */
  @Prop() readonly columns: string = 'repeat(3, minmax(0, 1fr))';
  /** The gap, as the name of a space token. */
  @Prop() readonly spacing?: '0' | '2' | '4' | '8' | '12' | '16' | '20' | '24' | '32';

  render() {
    return (
      <div
        class="columns"
        style={{
          gap: this.spacing && `var(--s-space-${this.spacing})`,
          gridTemplateColumns: this.columns,
        }}
      >
        <slot />
      </div>
    );
  }
}
