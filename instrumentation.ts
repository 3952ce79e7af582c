/** The server's start hook. It is built for other runtimes too, so Node's code is only loaded in Node. */
export async function register() {
  if (process.env.NEXT_RUNTIME === 'nodejs') {
    const { devolverTamanhos } = await import('./lib/base/tamanho-da-resposta')
    devolverTamanhos()
    const { registroGlobal } = await import('./lib/base/processo-global')
    const { terminarOQuePagou } = await import('./lib/storage/encerramento')
    registroGlobal('__lumoraAntesDoFim', () => terminarOQuePagou) // `desktop/vigia.mjs` calls it
    const { desfazerTrocasCortadas } = await import('./lib/storage/trocas-cortadas')
    await desfazerTrocasCortadas()
    const { removerRestosDoServidor } = await import('./lib/storage/restos-do-servidor')
    await removerRestosDoServidor()
    const { bootstrapFfmpegEnv } = await import('./lib/ffmpeg/localizar')
    await bootstrapFfmpegEnv()
  }
}
