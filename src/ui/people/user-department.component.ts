import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { getProfileField, type User } from '@kavo/model/users/user';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { TextSkeletonComponent } from '../feedback/text-skeleton.component';

@Component({
  selector: 'kavo-user-department, [kavo-user-department]',
  imports: [TextSkeletonComponent, TranslatePipe],
  template: `
    @if (!user()) {
      <kavo-text-skeleton size="small" />
    } @else if (department(); as department) {
      <bdi>{{ department }}</bdi>
    } @else {
      {{ 'PROFILE.noPositionPlaceholder' | translate }}
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserDepartmentComponent {
  readonly user = input.required<User | null | undefined>();
  protected readonly department = computed(() => getProfileField('department')(this.user()));
}
