/** Where no screen takes files, browsers would open them, some in the place of the app. */
export function refuseStrayFiles(): void {
  for (const name of ['dragenter', 'dragover', 'drop'] as const) {
    document.addEventListener(name, (event) => {
      if (event.dataTransfer?.types.includes('Files')) {
        event.preventDefault();
        event.dataTransfer.dropEffect = 'none';
      }
    });
  }
}
