import { TestBed } from '@angular/core/testing';
import { type PostDTO } from '@kavo/core-api/groups/posts.dto';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { providePostsStore } from '@kavo/store/posts/provide-posts-store';
import { startStore } from '@kavo/store/store.fixture';
import { PostHighlightingService } from './post-highlighting.service';

it('keeps what the author has changed since the post was loaded', async () => {
  const { request } = startStore([providePostsStore()]);
  const bus = (body: string) =>
    ({
      post_id: 'bus',
      group_id: 'shift',
      created_at: '2026-01-05T07:00:00Z',
      title: 'Bus',
      body,
      attachments: [],
      reactions: [],
    }) as unknown as PostDTO;
  const held = fromPostDto(bus('At 8'));
  TestBed.inject(PostsFacade).postLoaded(held);
  TestBed.inject(PostHighlightingService).toggle(held, true);

  (await request('GET', '/posts/bus')).flush(bus('At 9'));
  const { body } = (await request('PUT', '/posts/bus')).request;
  expect(body).toMatchObject({ body: 'At 9' });
});
