' Starts the version that versions\current names, without a console window.
versions = CreateObject("Scripting.FileSystemObject").GetParentFolderName(WScript.ScriptFullName) & "\versions"
current = CreateObject("Scripting.FileSystemObject").OpenTextFile(versions & "\current").ReadLine
program = versions & "\" & current
CreateObject("WScript.Shell").Run """" & program & "\node.exe"" """ & program & "\dist\backend\main.js""", 0
