import { api } from '@/pagina/api/cliente'
import { comVersao, mudarEscolha, mudarMonologo, useMonologo } from '@/pagina/estado/monologo'
import { imagensConfirmadas } from './motores'
import { darPasso, gerarIdBRV, mostrarErroBRV, naPagina } from './passo'

export async function gerarImagensBRV(): Promise<void> {
  const { slug, prompts: vistos } = useMonologo.getState()
  if (!slug) return
  if (!imagensConfirmadas(slug)) {
    const erro = 'Escolha e confirme o motor de geração de imagens (Agnes, Together ou Híbrido) antes de continuar.'
    mudarEscolha('motorImagens', { erro, trocando: true })
    return
  }
  const jobId = gerarIdBRV('imagens')
  const prompts = vistos?.map(({ indice, prompt, negativo }) => ({ indice, prompt, negativo }))
  await darPasso(
    { tipo: 'imagens', slug, mensagem: 'Gerando imagens...', jobId, falha: 'Erro ao gerar imagens.' },
    async () => {
      const { totalImagens, cenas } = await api('POST /api/bravelo/gerar-imagens-video', {
        corpo: { slug, jobId, prompts },
      })
      return {
        ...{ totalImagens, imagens: comVersao(cenas), promptsMudados: false, fase: 'imagens' },
        mensagem: `Imagens prontas — seu vídeo começou a ganhar forma. ${totalImagens} imagens geradas, revise abaixo antes de exportar.`,
      }
    },
  )
}

/** Makes one picture anew, by the prompt it has or by another one. */
export async function regenerarImagemBRV(indice: number, prompt?: string): Promise<void> {
  const { slug } = useMonologo.getState()
  if (!slug) return
  mudarMonologo({ refazendo: indice, erro: null, mensagem: '' })
  try {
    const { ok: _, ...refeita } = await api('POST /api/bravelo/regenerar-imagem-cena', {
      corpo: { slug, indice, prompt },
    })
    if (!naPagina(slug)) return
    const { imagens, fase, edicao } = useMonologo.getState()
    const enviada = edicao?.indice === indice && edicao.texto === prompt
    const boa = { ...refeita, falhouGeracao: undefined, pausadoPorOrcamento: undefined, motivo: undefined }
    mudarMonologo({
      imagens: imagens?.map((imagem) => (imagem.indice === indice ? { ...imagem, ...boa } : imagem)) ?? null,
      ...(enviada && { edicao: null }), // what is being written for another picture, or since, stays
      ...(fase === 'animado' && { fase: 'imagens' }), // the film lacks it
    })
  } catch (erro) {
    if (naPagina(slug)) mostrarErroBRV(erro, 'Erro ao regenerar imagem.')
  } finally {
    if (naPagina(slug)) mudarMonologo({ refazendo: null })
  }
}
