import { LocalDatabase } from './local-database';
import { quietly } from './quietly';

const PICKER_DATABASE = 'emoji-picker-element-';
const TABLE = 'favorites';

/** The emoji picker keeps what somebody chooses often in databases of its own, one for each language. */
export async function clearEmojiFavourites(): Promise<void> {
  await quietly(async () => {
    const databases = await indexedDB.databases();
    const ofPicker = databases.filter(({ name }) => name?.startsWith(PICKER_DATABASE));
    await Promise.all(
      ofPicker.map(({ name = '', version = 1 }) =>
        new LocalDatabase(name, version, () => undefined).empty(TABLE),
      ),
    );
  });
}
