/** First in, first out. A sequence handed to the constructor becomes the storage itself. */
export class Queue<T> {
  constructor(private data: T[] = []) {}

  enqueue(item: T): void {
    this.data.push(item);
  }

  dequeue(): T | undefined {
    return this.data.shift();
  }

  peek(): T | undefined {
    return this.data[0];
  }

  isEmpty(): boolean {
    return this.data.length === 0;
  }

  size(): number {
    return this.data.length;
  }

  clear(): void {
    this.data = [];
  }
}
