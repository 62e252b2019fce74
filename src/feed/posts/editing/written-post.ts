import { computed, inject, type Signal, type WritableSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type ItemEditorConfig } from '@kavo/content/editors/create-item-footer.component';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { type Group } from '@kavo/model/groups/group';
import { emptyPostContent, type PostContent } from '@kavo/model/posts/post.requests';
import { hasBodyContent } from '@kavo/model/rich-text/formatted-body';
import { toSingleLine } from '@kavo/platform/text/single-line';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { editedRecord } from '@kavo/ui/inputs/edited-record';
import { endOfDay } from 'date-fns';

/** What a dialog holds of the post that is being written, and of its group. To be made as the dialog is built. */
export class WrittenPost {
  readonly content: WritableSignal<PostContent>;

  private readonly runtimeConfig = inject(RuntimeConfigService);
  readonly config: ItemEditorConfig = {
    surveysEnabled: !!this.runtimeConfig.surveysEnabled,
    postSummarizerEnabled: this.runtimeConfig.postSummarizerEnabled,
  };
  readonly group: Signal<Group | undefined>;
  /** Whether the user leads the group. */
  readonly isAdmin = computed(() => this.group()?.actor?.role === 'admin');
  readonly canHighlight = computed(() => this.isAdmin() && this.runtimeConfig.postHighlightsEnabled);

  readonly highlightedUntil = computed(() => asSent(this.content()).highlightedUntil);

  /** What nobody changes here follows `newest`. */
  constructor(groupId: string, newest: () => PostContent = () => emptyPostContent) {
    this.group = toSignal(inject(GroupsFacade).getGroupById(groupId));
    this.content = editedRecord(newest);
  }

  write(fields: Partial<PostContent>): void {
    this.content.update((content) => ({ ...content, ...fields }));
  }

  /** To be asked again whenever it matters: what lay ahead may have passed. */
  isScheduleValid(): boolean {
    return liesAhead(this.content().scheduledAt);
  }

  isHighlightValid(): boolean {
    return liesAhead(this.highlightedUntil());
  }
}

/** Without what has been begun and left empty. However a post is planned, it is a highlight on the day on which it comes out. */
export function asSent(content: PostContent): PostContent {
  const { body, surveyChoices, scheduledAt, highlightedUntil: end } = content;
  return {
    ...content,
    body: { ...body, ops: hasBodyContent(body) ? body.ops : undefined },
    surveyChoices: surveyChoices.map((title) => toSingleLine(title)).filter(Boolean),
    highlightedUntil: end && scheduledAt && end < scheduledAt ? endOfDay(scheduledAt) : end,
  };
}

const liesAhead = (date: Date | undefined) => !date || date.getTime() > Date.now();
