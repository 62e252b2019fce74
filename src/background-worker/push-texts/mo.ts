export { en as mo } from './en';
