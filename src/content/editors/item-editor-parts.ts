import { CdkTextareaAutosize } from '@angular/cdk/text-field';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { DragAndDropOverlayComponent } from '@kavo/ui/files/drag-and-drop-overlay.component';
import { DragAndDropDirective } from '@kavo/ui/files/drag-and-drop.directive';
import { FileChipListComponent } from '@kavo/ui/files/file-chip-list.component';
import { FileChipUploadComponent } from '@kavo/ui/files/file-chip-upload.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { MaxLengthDirective } from '@kavo/ui/inputs/max-length.directive';
import { QuillImageHandlerDirective } from '@kavo/ui/media/quill-image-handler.directive';
import { RichTextEditorComponent } from '../rich-text/editor/rich-text-editor.component';
import { SurveyCreateComponent } from '../surveys/survey-create.component';
import { CreateItemFooterComponent } from './create-item-footer.component';
import { EditMediaPreviewListComponent } from './edit-media-preview-list.component';

/** What `item-editor.component.html` is made of. */
export const itemEditorParts = [
  CdkTextareaAutosize,
  ContentComponent,
  CreateItemFooterComponent,
  DragAndDropDirective,
  DragAndDropOverlayComponent,
  EditMediaPreviewListComponent,
  FileChipListComponent,
  FileChipUploadComponent,
  IconComponent,
  MaxLengthDirective,
  PageComponent,
  QuillImageHandlerDirective,
  ReactiveFormsModule,
  RichTextEditorComponent,
  SpinnerComponent,
  SurveyCreateComponent,
  TopBarBackButtonWidgetComponent,
  TopBarComponent,
  TopBarTitleWidgetComponent,
  TranslatePipe,
] as const;
