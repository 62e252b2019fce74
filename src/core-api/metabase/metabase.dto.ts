/** The signed address of the tenant's analytics page. */
export interface MetabaseUrlDTO {
  url: string;
}
