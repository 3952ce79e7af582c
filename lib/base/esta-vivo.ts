/** Whether a process of this computer still runs. */
export function estaVivo(processo: number): boolean {
  try {
    return process.kill(processo, 0)
  } catch (erro) {
    return (erro as NodeJS.ErrnoException).code === 'EPERM' // somebody else's
  }
}
