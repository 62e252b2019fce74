/** The operations of the phone's shell; a browser never loads them. */
export const nativeShell = () => import('./native-plugin.service');
