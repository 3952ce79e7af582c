// Ask here, never the process itself: the build answers its `platform` with the system that it runs on, and leaves out
// what the others need. The installer for Windows is built on Linux.
const sistema: NodeJS.Platform = Reflect.get(process, 'platform')

export const noWindows = sistema === 'win32'
export const noMac = sistema === 'darwin'
