import { type CommentDTO } from '@kavo/core-api/comment.dto';
import { fromPostCommentDto, fromTaskCommentDto } from './comment.mapper';

const dto: CommentDTO = {
  comment_id: 'c',
  client_content_id: '',
  author_id: 'u',
  created_at: '2024-03-01T10:00:00Z',
  sequence_number: 1,
  body: 'Hello',
  reactions: [],
  attachments: [{ file_id: 'f', file_name: 'f.txt', mime_type: 'text/plain', streamable_video: false }],
};

describe('comment mapper', () => {
  it.each([
    {
      comment: fromPostCommentDto({ ...dto, post_id: 'p', group_id: 'g' }),
      place: { parentId: 'p', groupId: 'g' },
      download: '/media/groups/g/f',
    },
    {
      comment: fromTaskCommentDto({ ...dto, task_id: 't' }),
      place: { parentId: 't' },
      download: '/media/tasks/t/f',
    },
  ])('finds the files of a comment under $download', ({ comment, place, download }) => {
    expect(comment).toMatchObject({ ...place, replyCommentId: '' });
    expect(comment.attachments[0]?.srcSet.download).toBe(download);
  });

  it('leaves out what the server left out, so that a held comment keeps it', () => {
    const held = fromTaskCommentDto({ ...dto, client_content_id: 'x', deleted: true, language: 'DE' });

    expect(held).toMatchObject({ clientMessageId: 'x', deleted: true, language: 'DE' });
    expect({ ...held, ...fromTaskCommentDto(dto) }).toEqual(held);
  });
});
