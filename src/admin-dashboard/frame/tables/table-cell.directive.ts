import { Directive, inject, input, TemplateRef } from '@angular/core';

/** How a table draws one of its columns: `<ng-template kavoCell="name" let-row>…</ng-template>`. */
@Directive({ selector: '[kavoCell]' })
export class TableCellDirective {
  readonly kavoCell = input.required<string>();
  readonly template = inject<TemplateRef<unknown>>(TemplateRef);
}
