import { computed, inject, type Signal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type ItemEditorConfig } from '@kavo/content/editors/create-item-footer.component';
import { type WrittenContent } from '@kavo/content/rich-text/editor/rich-text-editor.component';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { type Group } from '@kavo/model/groups/group';
import { hasBodyContent } from '@kavo/model/rich-text/formatted-body';
import { toSingleLine } from '@kavo/platform/text/single-line';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';

/** What a dialog holds of the post that is being written, and of its group. To be made as the dialog is built. */
export class WrittenPost {
  readonly title = signal('');
  readonly body = signal<WrittenContent>({ text: '', ops: [] });
  readonly surveyChoices = signal<readonly string[]>([]);
  /** Without one the post is published at once. */
  readonly scheduledAt = signal<Date | undefined>(undefined);
  /** When the post stops being a highlight. */
  readonly highlightedUntil = signal<Date | undefined>(undefined);

  private readonly runtimeConfig = inject(RuntimeConfigService);
  readonly config: ItemEditorConfig = {
    surveysEnabled: !!this.runtimeConfig.surveysEnabled,
    postSummarizerEnabled: this.runtimeConfig.postSummarizerEnabled,
  };
  readonly group: Signal<Group | undefined>;
  /** Whether the user leads the group. */
  readonly isAdmin = computed(() => this.group()?.actor?.role === 'admin');
  readonly canHighlight = computed(() => this.isAdmin() && this.runtimeConfig.postHighlightsEnabled);

  constructor(private readonly groupId: string) {
    this.group = toSignal(inject(GroupsFacade).getGroupById(groupId));
  }

  /** To be asked again whenever it matters: what lay ahead may have passed. */
  isScheduleValid(): boolean {
    return liesAhead(this.scheduledAt());
  }

  isHighlightValid(): boolean {
    return liesAhead(this.highlightedUntil());
  }

  /** What the requests for new and for changed posts have in common. */
  toInput() {
    const body = this.body();
    return {
      groupId: this.groupId,
      title: this.title(),
      body: body.text,
      formattedBody: hasBodyContent(body) ? body.ops : undefined,
      surveyChoices: this.surveyChoices()
        .map((title) => toSingleLine(title))
        .filter(Boolean),
      highlightedUntil: this.highlightedUntil(),
    };
  }
}

const liesAhead = (date: Date | undefined) => !date || date.getTime() > Date.now();
