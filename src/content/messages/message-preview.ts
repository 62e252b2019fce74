import { inject, Injectable } from '@angular/core';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { TextService } from '@kavo/translations/text.service';
import { MentionsService } from '../mentions/mentions.service';

/** A message or a comment in one line. */
@Injectable({ providedIn: 'root' })
export class MessagePreview {
  private readonly texts = inject(TextService);
  private readonly mentions = inject(MentionsService);

  textOf({
    body,
    mentions,
    attachments: [first],
  }: Pick<ChatMessage, 'body' | 'attachments'> & Partial<Pick<ChatMessage, 'mentions'>>): string {
    return body
      ? (this.mentions.replaceMentionedUserIdsWithUsernames(body, mentions) ?? '')
      : first
        ? this.attachmentText(first)
        : '';
  }

  private attachmentText({ tag }: Attachment): string {
    switch (tag) {
      case 'Image':
        return this.texts.get('CHAT.previewTextImage');
      case 'Video':
        return this.texts.get('CHAT.previewTextVideo');
      case 'Document':
        return this.texts.get('CHAT.previewTextFile');
      case 'PDF':
        return '📎 PDF';
    }
  }
}
