import { type Command } from '../../tenant-server/control/control';
import { ada, ben } from '../../tenant-server/company/users/users.demo';
import { expect, signIn, test } from '../support/tenant';

/** Chats that Ada is taken into live, with something unread in each. */
const newChats = (count: number) =>
  Array.from({ length: count }, (_, index): Command => {
    const at = new Date(0).toISOString();
    return {
      publish: {
        to: ada.user_id,
        update: {
          type: 'ChatOverviewDTO',
          action: 'CREATE',
          entity: {
            chat: {
              chat_id: `${index}`,
              title: `${index}`,
              private_chat: false,
              created_at: at,
              updated_at: at,
            },
            members: [{ user_id: ada.user_id }, { user_id: ben.user_id }],
            unread_count: 1,
          },
        },
      },
    };
  });

test('unread chats are counted on the tab and in the navigation', async ({ page, tenant }) => {
  await signIn(page, 'ada');
  await expect(page).toHaveTitle('(3) Acme');
  const chats = page.getByRole('link', { name: 'Chats' });
  await expect(chats).toContainText('3');

  // A lost connection is made up for by loading the list again, which does not have these.
  await expect
    .poll(async () => {
      await tenant.control(...newChats(147));
      return page.title();
    })
    .toBe('(150) Acme');
  await expect(chats).toContainText('99+');
});
