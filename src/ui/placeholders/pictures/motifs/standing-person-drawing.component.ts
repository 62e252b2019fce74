/*
 * Builds a standing figure from back to front: arms, shoes, trousers, top and then the head, which
 * comes from the head drawing with its neck moved to -344. The person decides the colours and the
 * pose decides the arm on the viewer's right, while the other arm stays the same. The arms come
 * first so that the top covers where they begin.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { HeadDrawingComponent } from './head-drawing.component';
import { lookOf, type Person } from './people';

/** Somebody whose feet stand on 0 0, 420 high. */
@Component({
  selector: 'g[kavo-standing-person-drawing]',
  imports: [HeadDrawingComponent],
  template: `
    <svg:g fill="none" stroke-linecap="round" stroke-width="27" [attr.stroke]="look().sleeves">
      <svg:path d="M-43-322C-58-284-64-252-58-236-54-222-46-212-36-204" />
      @switch (pose()) {
        @case ('pointing') {
          <svg:path [attr.stroke]="look().skin" stroke-width="16" d="M122-338 138-352" />
          <svg:path stroke-width="25" d="M40-322C54-298 66-284 78-286 92-290 108-318 120-334" />
        }
        @case ('reading') {
          <svg:path d="M43-322C60-288 66-262 54-254 48-252 44-252 40-254" />
        }
        @case ('waiting') {
          <svg:path d="M43-322C58-284 64-252 58-236 54-222 46-212 36-204" />
        }
      }
    </svg:g>
    <svg:path fill="#2d2c47" d="M-38-13H-13V0H-56C-56-8-46-9-38-13ZM13-13H38C46-9 56-8 56 0H13Z" />
    <svg:path
      fill="#141624"
      d="M-41-205H41C46-140 43-70 39-10H13C12-60 8-110 0-152-8-110-12-60-13-10H-39C-43-70-46-140-41-205Z"
    />
    <svg:path
      [attr.fill]="look().top"
      d="M-12-352H12C24-346 38-344 47-336 54-330 52-318 50-306 44-270 42-236 42-192H-42C-42-236-44-270-50-306-52-318-54-330-47-336-38-344-24-346-12-352Z"
    />
    <svg:g kavo-head-drawing [person]="person()" transform="translate(0 -344)" />
    @if (pose() === 'reading') {
      <svg:rect fill="#fff" x="-12" y="-314" width="24" height="42" rx="5" transform="rotate(-8 0 -293)" />
      <svg:g fill="none" stroke-linecap="round">
        <svg:path [attr.stroke]="look().skin" stroke-width="15" d="M8-272-4-276" />
        <svg:path [attr.stroke]="look().sleeves" stroke-width="25" d="M52-254C42-250 28-260 16-267" />
      </svg:g>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StandingPersonDrawingComponent {
  readonly person = input.required<Person>();
  readonly pose = input.required<'pointing' | 'reading' | 'waiting'>();

  /**
   * The head looks up the same person itself, so face and hands match.
   */
  protected readonly look = computed(() => lookOf(this.person()));
}
