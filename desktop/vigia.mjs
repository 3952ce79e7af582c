// Loaded into the server before its own code. Once the shell is gone, however it ended, the server goes too, and with
// it all that it has started. Processes that the server forks load this as well; they have another parent.
if (process.env.LUMORA_SHELL_PID === String(process.ppid)) {
  const sair = () => {
    try {
      process.kill(-process.pid, 'SIGKILL')
    } catch {
      process.exit() // Windows ends a process's children with it
    }
  }
  // Before it ends the server, the shell asks whether it may; Windows has no signal for that. The server then ends
  // itself: killed while it starts a program, it would leave that one behind, asleep for ever and never to be replaced.
  process.on('message', async () => {
    await globalThis.__lumoraAntesDoFim?.()
    process.send('pronto', sair)
  })
  process.on('disconnect', sair)
}
