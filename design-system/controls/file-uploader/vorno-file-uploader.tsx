import { Component, Event, type EventEmitter, Method, Prop } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { uniqueId } from '../../foundation/unique-id';

/** Lets files be chosen, or dropped on it. What becomes of them is up to its caller. */
@Component({ tag: 'vorno-file-uploader', styleUrl: 'vorno-file-uploader.css', scoped: true })
export class VornoFileUploader {
  /** File types as `input` elements take them: `image/*,.pdf`. */
  @Prop() readonly accept?: string;
  @Prop() readonly ctaLabel: string = 'Click to upload';
  @Prop() readonly description?: string;
  @Prop() readonly disabled?: boolean;
  @Prop() readonly dragDropLabel: string = 'or drag and drop.';
  @Prop() readonly inputId: string = uniqueId('file-uploader');
  @Prop() readonly inputName?: string;
  @Prop() readonly label?: string;
  @Prop() readonly multiple?: boolean;
  /** Without it, there is a button. */
  @Prop() readonly showDropzone: boolean = true;
  @Prop() readonly uploadButtonLabel: string = 'Select file';

  /** Only what was chosen last. */
  @Event() valueChange!: EventEmitter<FileList>;

  private field!: HTMLInputElement;

  /** Forgets what was chosen. */
  @Method()
  async reset(): Promise<void> {
    // Emptying the field would empty the list, too, that its caller may still be reading.
    this.field.files = new DataTransfer().files;
  }

  render() {
    const { description, disabled, inputId, showDropzone } = this;
    const labelId = `${inputId}-label`;
    const descriptionId = `${inputId}-description`;
    const dropzoneLabelId = `${inputId}-additional-label`;
    const describedBy = joinClassNames(description && descriptionId, showDropzone && dropzoneLabelId);
    return (
      <div
        aria-disabled={disabled ? 'true' : undefined}
        aria-labelledby={labelId}
        class={joinClassNames('file-uploader', {
          'file-uploader--disabled': disabled,
          'file-uploader--show-dropzone': showDropzone,
        })}
        role="group"
      >
        <label class="file-uploader__label" dir="auto" htmlFor={inputId} id={labelId}>
          {this.label}
        </label>
        {description && (
          <span class="file-uploader__description" dir="auto" id={descriptionId}>
            {description}
          </span>
        )}
        <div class="file-uploader__dropzone">
          {showDropzone && <vorno-icon-cloud-upload />}
          {showDropzone && (
            <span class="file-uploader__dropzone-label" dir="auto" id={dropzoneLabelId}>
              <span class="file-uploader__dropzone-cta">{this.ctaLabel}</span>{' '}
              <span class="file-uploader__drag-drop-label">{this.dragDropLabel}</span>
            </span>
          )}
          {!showDropzone && (
            <vorno-button
              class="file-uploader__upload-button"
              disabled={disabled}
              intent="primary"
              label={this.uploadButtonLabel}
              onClick={() => this.field.click()}
              variant="flat"
              vornoAriaDescribedby={describedBy || undefined}
            />
          )}
          <input
            accept={this.accept}
            aria-describedby={describedBy || undefined}
            aria-disabled={disabled ? 'true' : undefined}
            autocomplete="off"
            disabled={disabled}
            id={inputId}
            multiple={this.multiple}
            name={this.inputName}
            onChange={() => this.valueChange.emit(this.field.files!)}
            ref={(field) => (this.field = field ?? this.field)}
            tabindex={showDropzone ? 0 : -1}
            type="file"
          />
        </div>
      </div>
    );
  }
}
