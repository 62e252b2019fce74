import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { type PostDTO } from '@kavo/core-api/groups/posts.dto';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import { providePostsStore } from '@kavo/store/posts/provide-posts-store';
import { startStore } from '@kavo/store/store.fixture';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { PostEditors } from './post-editors.service';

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

it.each([
  ['as the server has it now', 200, 'At 9'],
  ['as it is held when the server cannot give it', 502, 'At 8'],
])('a post is changed %s', async (_, status, body) => {
  const { request } = startStore([providePostsStore(), provideRouter([])]);
  const modal = vi.spyOn(TestBed.inject(DialogService), 'modal').mockReturnValue({} as never);
  TestBed.inject(PostEditors).edit({ post: fromPostDto(bus('At 8')) });
  (await request('GET', '/posts/bus')).flush(bus('At 9'), { status, statusText: '-' });
  expect(modal).toHaveBeenCalledExactlyOnceWith(expect.anything(), {
    post: expect.objectContaining({ body }) as unknown,
  });
});
