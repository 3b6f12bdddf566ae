import "../bridge/talvo.ts";
import "./shell/tokens.css";
import { createRoot } from "react-dom/client";

createRoot(document.getElementById("root") as HTMLElement).render(<h1>Tembly</h1>);
