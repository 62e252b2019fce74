export interface SummarizeRequestDTO {
  text: string;
}

export interface SummaryDTO {
  summary: string;
}
