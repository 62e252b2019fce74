/*
 * Starts the tenant server with settings from the environment and prints where and how to sign in.
 * A port in use ends in a hint, any other error is thrown on.
 */
import { startTenantServer } from './tenant-server';

const { PORT = '4300', DEMO_PASSWORD = 'demo', CLIENT_FOLDER, DEMO_EMPTY, TENANT_CONTROL } = process.env;
const employee = DEMO_EMPTY === '1' ? '' : '\nor           ben   (Ben Okafor, employee)';

try {
  const { url } = await startTenantServer({
    port: Number(PORT),
    clientFolder: CLIENT_FOLDER,
    demoPassword: DEMO_PASSWORD,
    control: TENANT_CONTROL === '1',
  });
  console.log(`
The client is at ${url}

Sign in as   ada   (Ada Byron, system administrator)${employee}
Password     ${DEMO_PASSWORD}
`);
} catch (error) {
  if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') {
    throw error;
  }
  console.error(`Port ${PORT} is taken. Choose another one with PORT, or any free one with PORT=0.`);
  // Unlike process.exit, this lets the message above be written out first.
  process.exitCode = 1;
}
