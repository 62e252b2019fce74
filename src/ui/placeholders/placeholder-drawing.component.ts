import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ActivitiesSvgPlaceholderComponent } from './pictures/activities-svg-placeholder.component';
import { BookmarkedPostsSvgPlaceholderComponent } from './pictures/bookmarked-posts-svg-placeholder.component';
import { ChatListSvgPlaceholderComponent } from './pictures/chat-list-svg-placeholder.component';
import { ChatSvgPlaceholderComponent } from './pictures/chat-svg-placeholder.component';
import { GroupChatSvgPlaceholderComponent } from './pictures/group-chat-svg-placeholder.component';
import { GroupListSvgPlaceholderComponent } from './pictures/group-list-svg-placeholder.component';
import { PostFeedSvgPlaceholderComponent } from './pictures/post-feed-svg-placeholder.component';
import { ScheduledPostsFeedSvgPlaceholderComponent } from './pictures/scheduled-posts-feed-svg-placeholder.component';
import { SearchSvgPlaceholderComponent } from './pictures/search-svg-placeholder.component';
import { TaskSvgPlaceholderComponent } from './pictures/task-svg-placeholder.component';

export type PlaceholderPicture =
  | 'activities'
  | 'chatList'
  | 'chat'
  | 'groupChat'
  | 'groupList'
  | 'search'
  | 'posts'
  | 'scheduledPosts'
  | 'savedPosts'
  | 'tasks';

/** All the pictures of empty places. Their colours are their own, in every company and in the dark. */
@Component({
  selector: 'kavo-placeholder-drawing',
  imports: [
    ActivitiesSvgPlaceholderComponent,
    BookmarkedPostsSvgPlaceholderComponent,
    ChatListSvgPlaceholderComponent,
    ChatSvgPlaceholderComponent,
    GroupChatSvgPlaceholderComponent,
    GroupListSvgPlaceholderComponent,
    PostFeedSvgPlaceholderComponent,
    ScheduledPostsFeedSvgPlaceholderComponent,
    SearchSvgPlaceholderComponent,
    TaskSvgPlaceholderComponent,
  ],
  template: `
    @switch (picture()) {
      @case ('activities') {
        <kavo-activities-svg-placeholder />
      }
      @case ('chatList') {
        <kavo-chat-list-svg-placeholder />
      }
      @case ('chat') {
        <kavo-chat-svg-placeholder />
      }
      @case ('groupChat') {
        <kavo-group-chat-svg-placeholder />
      }
      @case ('groupList') {
        <kavo-group-list-svg-placeholder />
      }
      @case ('search') {
        <kavo-search-svg-placeholder />
      }
      @case ('posts') {
        <kavo-post-feed-svg-placeholder />
      }
      @case ('scheduledPosts') {
        <kavo-scheduled-posts-feed-svg-placeholder />
      }
      @case ('savedPosts') {
        <kavo-bookmarked-posts-svg-placeholder />
      }
      @case ('tasks') {
        <kavo-task-svg-placeholder />
      }
    }
  `,
  styles: `
    :host {
      display: block;
      line-height: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceholderDrawingComponent {
  /**
   * Required, so a template that leaves it out does not compile. It may change later, and the
   * switch follows.
   */
  readonly picture = input.required<PlaceholderPicture>();
}
