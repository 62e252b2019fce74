import { Component, Host, State, Watch } from '@stencil/core';
import { type Directory, directories, type SampleFile } from './sample-documents';

/**
 * What the elements make together: an app in which one looks through folders and reads their files. It finds its samples at
 * `/sample.pdf`, `/sample.jpg` and `/images/empty-state-1.svg`.
 */
@Component({ tag: 'file-manager', styleUrl: 'file-manager.css', shadow: true })
export class FileManager {
  @State() private selectedDirectory?: Directory;
  @State() private selectedFile?: SampleFile;

  private layout!: HTMLVornoAppLayoutElement;
  private list!: HTMLVornoResourceListElement;
  private isFocusLost = false;

  /** What was clicked goes: the item with its list, or the button that leads back. */
  @Watch('selectedDirectory')
  onDirectoryChange() {
    this.isFocusLost = true;
  }

  async componentDidRender() {
    if (this.isFocusLost) {
      this.isFocusLost = false;
      const entries = [...this.list.children] as HTMLVornoResourceListItemElement[];
      await Promise.all(entries.map((entry) => entry.componentOnReady()));
      entries[0]?.focus();
    }
  }

  render() {
    const { selectedDirectory, selectedFile: file } = this;
    return (
      <Host>
        <vorno-app-layout
          appName="Documents"
          backToNavigationViewButtonLabel="Back to documents list"
          ctaIcon="<vorno-icon-add></vorno-icon-add>"
          ctaLabel="Upload file"
          navigationLabel="Documents"
          onNavigationBackButtonClick={() => (this.selectedDirectory = undefined)}
          ref={(layout) => (this.layout = layout ?? this.layout)}
          showNavigationBackButton={!!selectedDirectory}
          sidebarCloseButtonLabel="Close file info"
          sidebarHeading="File info"
          transitionStyle="dialog"
        >
          <vorno-resource-list
            label="Documents"
            ref={(list) => (this.list = list ?? this.list)}
            slot="navigation"
          >
            {this.listing(selectedDirectory?.children ?? directories)}
          </vorno-resource-list>
          <vorno-button id="sort-button" label="Sort items" slot="navigation-controls" />
          <vorno-stack orientation="horizontal" slot="app-bar">
            <vorno-stack>
              <vorno-heading as="h2" level={4} text={file?.name} truncate />
              <vorno-text color="subdued" truncate>
                {file?.description}
              </vorno-text>
            </vorno-stack>
          </vorno-stack>
          <div slot="app-bar-controls">
            {file && (
              <vorno-button
                hideLabel
                icon="<vorno-icon-info></vorno-icon-info>"
                label="Open file info"
                onClick={() => this.layout.toggleSidebar()}
              />
            )}
          </div>
          {file ? (
            <vorno-file-viewer file={file.url} slot="content" type={file.type} />
          ) : (
            <vorno-box centerBlock centerInline cover padding="16" slot="content">
              <vorno-empty-state heading="Nothing to see here." illustration="/images/empty-state-1.svg">
                Please select a file from the list.
              </vorno-empty-state>
            </vorno-box>
          )}
          <vorno-box padding="16" slot="sidebar">
            <vorno-text color="subdued" weight="medium">
              File info goes here …
            </vorno-text>
          </vorno-box>
        </vorno-app-layout>
        {this.sortMenu()}
      </Host>
    );
  }

  private listing(entries: readonly (Directory | SampleFile)[]) {
    if (!entries.length) {
      return (
        <vorno-box padding="16" tabindex={-1}>
          <vorno-text color="subdued" weight="medium">
            This directory is empty.
          </vorno-text>
        </vorno-box>
      );
    }
    return entries.map((entry) => (
      <vorno-resource-list-item
        description={entry.description}
        key={entry.name}
        label={entry.name}
        onClick={() => this.open(entry)}
      >
        {'type' in entry ? <vorno-icon-file slot="media" /> : <vorno-icon-folder-shared slot="media" />}
      </vorno-resource-list-item>
    ));
  }

  /** Shows what sorting looks like: the order stays. */
  private sortMenu() {
    return (
      <vorno-popover label="Sort items" popoverId="sort-menu" trigger="sort-button">
        <vorno-option-list value={['ascending']}>
          <vorno-option-list-item
            icon="<vorno-icon-expand-less></vorno-icon-expand-less>"
            label="Ascending"
            value="ascending"
          />
          <vorno-option-list-item
            icon="<vorno-icon-expand-more></vorno-icon-expand-more>"
            label="Descending"
            value="descending"
          />
          <vorno-option-list-item
            icon="<vorno-icon-time-outlined></vorno-icon-time-outlined>"
            label="By date"
            value="date"
          />
        </vorno-option-list>
      </vorno-popover>
    );
  }

  private open(entry: Directory | SampleFile) {
    if ('type' in entry) {
      this.selectedFile = entry;
      void this.layout.changeMobileView('body');
    } else {
      this.selectedDirectory = entry;
    }
  }
}
