// The desktop layer calls the browser's extension interfaces in this worker; it needs no code of its own.
