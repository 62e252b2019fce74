/*
 * Turns a message from the server into the form that the app holds, with the message it quotes
 * inside. The chat id is read first, because the paths of the message's own files and of the
 * quoted one's file are built from it. Missing quotes and files become null, as the model's types
 * demand.
 */
import { type MessageDTO, type QuotedMessageDTO } from '@kavo/core-api/chats/chats.dto';
import { toAttachmentFile, toAttachments } from '../attachments/attachment.mapper';
import { fromMentionDtos } from '../mentions/mention.mapper';
import { mapReactionCounts } from '../reactions';
import { readPart } from '../read-all';
import { readDate, readId, readPlace, readText } from '../read-field';
import { chatMediaPath, toChatAttachment } from './chat-files';
import { type ChatMessage, type QuotedMessage } from './chat-message';

export function fromMessageDto(dto: MessageDTO): ChatMessage {
  const chatId = readId(dto.chat_id);
  // The creation time also serves as updatedAt, so a freshly mapped message has the same value in
  // both.
  const createdAt = readDate(dto.created_at).getTime();
  return {
    id: readId(dto.message_id),
    chatId,
    authorId: readText(dto.author_id),
    clientMessageId: dto.client_content_id,
    body: readText(dto.body),
    sequenceNumber: readPlace(dto.sequence_number),
    attachments: toAttachments(dto.attachments, (fileId) => chatMediaPath(chatId, fileId)),
    createdAt,
    updatedAt: createdAt,
    pending: false,
    deleted: dto.deleted,
    reactions: mapReactionCounts(dto.reactions),
    mentions: fromMentionDtos(dto.mentions),
    language: dto.language,
    quotedMessage: readPart(dto.quoted_message, (quoted) => fromQuotedMessageDto(chatId, quoted)) ?? null,
  };
}

/**
 * The chat id is handed down from the quoting message. Just the first file is mapped, which gives
 * the same shape as toQuotedMessage makes from a held message.
 */
export function fromQuotedMessageDto(chatId: string, dto: QuotedMessageDTO): QuotedMessage {
  return {
    id: dto.message_id,
    authorId: readText(dto.author_id),
    sequenceNumber: dto.sequence_number,
    body: readText(dto.body),
    firstAttachment:
      readPart(dto.first_attachment, (file) => toChatAttachment(chatId, toAttachmentFile(file))) ?? null,
    deleted: dto.deleted,
    mentions: fromMentionDtos(dto.mentions),
  };
}
