import { ChangeDetectionStrategy, Component } from '@angular/core';

@Component({
  selector: 'kavo-edit-group-chat-info',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EditGroupChatInfoComponent {}
