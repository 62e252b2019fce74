import 'vorno-design-system/tokens.css';
import { defineCustomElements } from 'vorno-design-system/loader';

await defineCustomElements();
