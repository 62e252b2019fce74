import { type MessageDTO, type QuotedMessageDTO } from '@kavo/core-api/chats/chats.dto';
import { toAttachmentFile, toAttachments } from '../attachments/attachment.mapper';
import { fromMentionDtos } from '../mentions/mention.mapper';
import { mapReactionCounts } from '../reactions';
import { chatMediaPath, toChatAttachment } from './chat-files';
import { type ChatMessage, type QuotedMessage } from './chat-message';

export function fromMessageDto(dto: MessageDTO): ChatMessage {
  const createdAt = Date.parse(dto.created_at);
  return {
    id: dto.message_id,
    chatId: dto.chat_id,
    authorId: dto.author_id,
    clientMessageId: dto.client_content_id,
    body: dto.body,
    sequenceNumber: dto.sequence_number,
    attachments: toAttachments(dto.attachments, (fileId) => chatMediaPath(dto.chat_id, fileId)),
    createdAt,
    updatedAt: createdAt,
    pending: false,
    deleted: dto.deleted,
    reactions: mapReactionCounts(dto.reactions),
    mentions: fromMentionDtos(dto.mentions),
    language: dto.language,
    quotedMessage: dto.quoted_message ? fromQuotedMessageDto(dto.chat_id, dto.quoted_message) : null,
  };
}

export function fromMessageDtos(dtos: readonly MessageDTO[]): ChatMessage[] {
  return dtos.map(fromMessageDto);
}

export function fromQuotedMessageDto(chatId: string, dto: QuotedMessageDTO): QuotedMessage {
  return {
    id: dto.message_id,
    authorId: dto.author_id,
    sequenceNumber: dto.sequence_number,
    body: dto.body,
    firstAttachment: dto.first_attachment
      ? toChatAttachment(chatId, toAttachmentFile(dto.first_attachment))
      : null,
    deleted: dto.deleted,
    mentions: fromMentionDtos(dto.mentions),
  };
}
