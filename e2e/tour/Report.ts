/** What the tour has found, by where it found it. */
export class Report {
  visits = 0;
  private readonly found = new Map<string, readonly string[]>();

  /**
   * Clean visits are only counted. Findings for a place that is already known replace the earlier
   * ones.
   */
  add(place: string, findings: readonly string[]): void {
    this.visits++;
    if (findings.length > 0) this.found.set(place, findings);
  }

  get isClean(): boolean {
    return this.found.size === 0;
  }

  /**
   * Places are sorted by name, whatever order the visits ended in, with their findings indented
   * below.
   */
  toString(): string {
    const places = [...this.found].sort(([a], [b]) => a.localeCompare(b));
    return places.map(([place, findings]) => [`✗ ${place}`, ...findings].join("\n    ")).join("\n");
  }
}
