import { type LanguageFn } from 'highlight.js';
import highlighter from 'highlight.js/lib/core';
import bash from 'highlight.js/lib/languages/bash';
import css from 'highlight.js/lib/languages/css';
import diff from 'highlight.js/lib/languages/diff';
import dockerfile from 'highlight.js/lib/languages/dockerfile';
import java from 'highlight.js/lib/languages/java';
import javascript from 'highlight.js/lib/languages/javascript';
import json from 'highlight.js/lib/languages/json';
import kotlin from 'highlight.js/lib/languages/kotlin';
import makefile from 'highlight.js/lib/languages/makefile';
import markdown from 'highlight.js/lib/languages/markdown';
import python from 'highlight.js/lib/languages/python';
import scss from 'highlight.js/lib/languages/scss';
import sql from 'highlight.js/lib/languages/sql';
import swift from 'highlight.js/lib/languages/swift';
import typescript from 'highlight.js/lib/languages/typescript';
import xml from 'highlight.js/lib/languages/xml';
import yaml from 'highlight.js/lib/languages/yaml';
import { type HighlightLanguage } from './highlight-languages';

const grammars: Record<Exclude<HighlightLanguage, 'plaintext'>, LanguageFn> = {
  html: xml,
  xml,
  bash,
  css,
  markdown,
  diff,
  java,
  javascript,
  json,
  kotlin,
  makefile,
  python,
  scss,
  sql,
  swift,
  yaml,
  typescript,
  dockerfile,
};

Object.entries(grammars).forEach(([name, grammar]) => highlighter.registerLanguage(name, grammar));

/** Large for its grammars: load it when there is code to show. */
export { highlighter };
