import { ChangeDetectionStrategy, Component } from '@angular/core';

@Component({ selector: 'kavo-create-chat', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
export class CreateChatComponent {}
