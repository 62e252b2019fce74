import { TestBed } from '@angular/core/testing';
import { type PostDTO } from '@kavo/core-api/groups/posts.dto';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import { toPostContent } from '@kavo/model/posts/post.requests';
import { providePostsStore } from '@kavo/store/posts/provide-posts-store';
import { startStore } from '@kavo/store/store.fixture';
import { SentPosts } from './sent-posts.service';

const bus = (title: string, body: string, files: string[]) =>
  ({
    post_id: 'bus',
    group_id: 'shift',
    created_at: '2026-01-05T07:00:00Z',
    title,
    body,
    attachments: files.map((id) => ({ file_id: id, file_name: id, mime_type: 'text/plain' })),
    reactions: [],
  }) as unknown as PostDTO;

it('changes the post as it is when each try is made', async () => {
  const { request } = startStore([providePostsStore()]);
  const post = fromPostDto(bus('Bus', 'At 8', ['a', 'b']));
  const before = toPostContent(post);
  const written = { ...before, title: 'The bus', attachments: before.attachments.slice(0, 1) };
  TestBed.inject(SentPosts).update(post, { before, written }, {});

  (await request('GET', '/posts/bus')).flush(bus('Bus', 'At 8', ['a', 'b']));
  (await request('PUT', '/posts/bus')).flush(null, { status: 500, statusText: '-' });
  (await request('GET', '/posts/bus')).flush(bus('Coach', 'At 9', ['a', 'b', 'c']));
  expect((await request('PUT', '/posts/bus')).request.body).toMatchObject({
    title: 'The bus',
    body: 'At 9',
    attachments: [{ file_id: 'a' }, { file_id: 'c' }],
  });
});
