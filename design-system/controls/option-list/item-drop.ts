export interface ItemDrop {
  oldIndex: number;
  newIndex: number;
}
