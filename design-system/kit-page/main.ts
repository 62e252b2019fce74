import 'vorno-design-system/tokens.css';
import { defineCustomElements } from 'vorno-design-system/loader';
import { showKit } from './kit-page';
import './kit-page.css';

await defineCustomElements();
await showKit();
addEventListener('hashchange', () => void showKit());
