/*
 * Times a request from the page through talvo.win.isFullscreen against a message to a bare
 * WebSocket server that sends it back. Both loops run inside the page and wait for one answer
 * before the next request, so the figures count round trips one after another. The two take turns
 * for five rounds, and report compares their medians.
 */
import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { WebSocketServer } from "ws";
import { test } from "../app.ts";
import { median, report } from "./figure.ts";

test("requests over the bridge, against a bare WebSocket that echoes", async ({ app }) => {
  const server = new WebSocketServer({ host: "127.0.0.1", port: 0, perMessageDeflate: false });
  server.on("connection", (socket) => socket.on("message", (data) => socket.send(String(data))));
  // Port 0 lets the system choose a free port, which is known only once the server listens.
  await once(server, "listening");
  const { port } = server.address() as AddressInfo;

  const bridge = () =>
    app.page.evaluate(async () => {
      const start = performance.now();
      for (let i = 0; i < 500; i++) await talvo.win.isFullscreen();
      // 500 requests times 1,000 ms: if they take 250 ms, that makes 2,000 a second.
      return 500_000 / (performance.now() - start);
    });
  const echo = () =>
    app.page.evaluate(async (port) => {
      const socket = new WebSocket(`ws://127.0.0.1:${port}`);
      await new Promise((resolve) => socket.addEventListener("open", resolve));
      const start = performance.now();
      for (let i = 0; i < 500; i++) {
        // The handler is in place before the message leaves, and replaces the one of the turn
        // before.
        const answer = new Promise((resolve) => {
          socket.onmessage = resolve;
        });
        socket.send('{"id":1000,"channel":"win:isFullscreen","args":[]}');
        await answer;
      }
      const perSecond = 500_000 / (performance.now() - start);
      socket.close();
      return perSecond;
    }, port);

  const ours: number[] = [];
  const bare: number[] = [];
  for (let round = 0; round < 5; round++) {
    ours.push(await bridge());
    bare.push(await echo());
  }
  server.close();
  report("Bridge requests", {
    ours: median(ours),
    bare: median(bare),
    unit: "a second",
    limit: { atLeast: 0.6 },
  });
});
