import { type TaskInformationDTO, type TaskStatusDTO } from '@kavo/core-api/tasks/tasks.dto';
import { buildPendingTask, toTaskCreationDto } from './task.requests';
import {
  fromCompletedTaskDto,
  fromDistributedTaskDto,
  fromOwnTaskDto,
  fromReceivedTaskDto,
  fromTaskRecipientDto,
} from './task.mapper';

const information: TaskInformationDTO = {
  task_id: 't',
  client_content_id: 'c',
  title: 'Sweep',
  author_id: 'u',
  created_at: '2024-03-01T10:00:00Z',
  updated_at: null,
  body: '',
  formatted_body: [],
  attachments: [{ file_id: 'f', file_name: 'f.txt', mime_type: 'text/plain', streamable_video: false }],
  due_date: '2024-05-01T00:00:00',
  due_time: '',
};
const request = {
  clientContentId: 'c',
  title: ' Sweep ',
  body: '\n',
  attachments: [],
  recipients: ['u'],
  groupIds: [],
  dueDate: null,
  dueTime: '',
};

describe('task', () => {
  it('reads what the server leaves out', () => {
    expect(fromCompletedTaskDto(information)).toMatchObject({
      updatedAt: new Date(information.created_at),
      body: null,
      // Otherwise the plain text would not show.
      formattedBody: undefined,
      dueDate: '2024-05-01T00:00:00.000Z',
      dueTime: null,
      commentsEnabled: false,
      commentCount: 0,
      attachments: [{ srcSet: { download: '/media/tasks/t/f' } }],
    });
  });

  it.each<{ status: string; own: string; counted: string | undefined }>([
    { status: 'FINISHED', own: 'finished', counted: 'finished' },
    { status: 'IN_PROGRESS', own: 'in_progress', counted: undefined },
    { status: 'POSTPONED', own: 'open', counted: undefined },
  ])('takes $status for $own', ({ status, own, counted }) => {
    const task_status = status as TaskStatusDTO;
    const dto = { information, task_status, detail_status: [{ status: task_status, count: 2 }] };

    expect(fromDistributedTaskDto(dto)).toMatchObject({
      distributed: true,
      taskStatus: own,
      detailStatus: [{ status: counted, count: 2 }],
    });
    expect(fromOwnTaskDto(dto)).toMatchObject({ distributed: false, taskStatus: own, clientContentId: 'c' });
    expect(fromReceivedTaskDto({ information, recipient_user: { status: task_status } }).taskStatus).toBe(
      own,
    );
  });

  it('keeps people who have left among its recipients, without a name', () => {
    const { created_at } = information;
    const short_user = { user_id: 'u', user_profile: {}, last_modified: created_at, deleted: true };
    expect(
      fromTaskRecipientDto({ short_user, status: 'OPEN', created_at, updated_at: created_at }),
    ).toMatchObject({
      user: { id: 'u', status: 'deleted' },
      status: 'open',
    });
  });

  it('is shown at once and sent without blanks around its texts', () => {
    expect(buildPendingTask(request, 'c', 'u', false)).toMatchObject({
      id: 'c',
      updatedAt: null,
      taskStatus: 'open',
      pending: true,
    });
    expect(toTaskCreationDto(request)).toEqual({
      client_content_id: 'c',
      title: 'Sweep',
      body: '',
      formatted_body: undefined,
      attachments: [],
      recipients: ['u'],
      group_ids: [],
      due_date: null,
      due_time: null,
      comments_enabled: false,
    });
  });
});
