import { once } from "node:events";
import { type AddressInfo, connect, createServer, type Socket } from "node:net";

/** The line between a page and its server, as it is on a train: it can die without a word to either side. */
export class Line {
  private readonly ends = new Set<Socket>();
  private readonly server = createServer((page) => this.join(page));

  constructor(private readonly serverAddress: string) {}

  /** Answers the address at which the page finds the server behind the line. */
  async open(): Promise<string> {
    this.server.listen(0, "localhost");
    await once(this.server, "listening");
    return `http://localhost:${(this.server.address() as AddressInfo).port}/`;
  }

  /** What is connected now carries nothing any more, and nobody says goodbye. New connections work. */
  die(): void {
    for (const end of this.ends) end.unpipe().pause();
  }

  close(): void {
    this.server.close();
    for (const end of this.ends) end.destroy();
  }

  private join(page: Socket): void {
    const { hostname, port } = new URL(this.serverAddress);
    const server = connect(Number(port), hostname);
    for (const [end, other] of [
      [page, server],
      [server, page],
    ] as const) {
      this.ends.add(end);
      end.pipe(other);
      end.on("error", () => other.destroy());
      end.on("close", () => this.ends.delete(end));
    }
  }
}
