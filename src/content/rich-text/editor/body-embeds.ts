import { type BodyImage } from '@kavo/model/rich-text/formatted-body';
import { BlockEmbed } from 'quill/blots/block';
import { createBodyImage, createBodyVideo } from '../body-media';

/** A picture of the document; pictures from elsewhere have no value and get lost when they are pasted. */
export class BodyImageEmbed extends BlockEmbed {
  static override blotName = 'image';
  static override tagName = 'IMG';

  static override create(value: BodyImage): HTMLElement {
    return createBodyImage(value);
  }

  static override value(image: HTMLImageElement): BodyImage | undefined {
    if (image.dataset['imageinbody'] === undefined) {
      return undefined;
    }
    const uploading = image.dataset['uploading'] === 'yes' ? 'yes' : 'no';
    return { id: image.id, url: image.getAttribute('src') ?? '', uploading };
  }
}

export class BodyVideoEmbed extends BlockEmbed {
  static override blotName = 'video';
  static override tagName = 'IFRAME';

  static override create(address: string): HTMLElement {
    return createBodyVideo(address);
  }

  static override value(frame: Element): string | undefined {
    return frame.getAttribute('src') ?? undefined;
  }
}
