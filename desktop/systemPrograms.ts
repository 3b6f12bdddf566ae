import { execFile } from "node:child_process";
import { promisify } from "node:util";

const execFileAsync = promisify(execFile);

/** Runs a program that the system has and answers what it prints. Rejects when it fails. */
export async function runProgram(program: string, options: string[], env = process.env): Promise<string> {
  // Thousands of chosen files make a long answer.
  const { stdout } = await execFileAsync(program, options, { env, maxBuffer: 64 * 1024 * 1024 });
  return stdout;
}

/** Runs JavaScript on macOS. Its function `run` gets a list that holds the request as JSON, and answers text. */
export function runMacScript(script: string, request: unknown): Promise<string> {
  return runProgram("osascript", ["-l", "JavaScript", "-e", script, JSON.stringify(request)]);
}

/** Runs PowerShell, which finds the request in `$request`, with Windows' forms at hand. */
export function runWindowsScript(script: string, request: unknown): Promise<string> {
  const beginning = `
    Add-Type -AssemblyName System.Windows.Forms
    [Console]::OutputEncoding = [Text.Encoding]::UTF8
    $request = $env:SCRIPT_REQUEST | ConvertFrom-Json
    $owner = New-Object System.Windows.Forms.Form -Property @{ TopMost = $true }`;
  const encoded = Buffer.from(`${beginning}\n${script}`, "utf16le").toString("base64");
  const env = { ...process.env, SCRIPT_REQUEST: JSON.stringify(request) };
  return runProgram("powershell", ["-NoProfile", "-STA", "-EncodedCommand", encoded], env);
}
