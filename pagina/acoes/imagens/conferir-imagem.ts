import { api, ErroApi } from '@/pagina/api/cliente'
import { anotarFalha } from '@/pagina/estado/imagens'
import { useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'

const ILEGIVEL = 'O arquivo desta imagem não pôde ser aberto. Tente novamente para gerar outra.'

/**
 * A stored picture did not show. Another one, which may cost money, is proposed only where the server can't open the
 * file either: when nobody answers, the picture may well be good.
 */
export async function conferirImagem(chave: string): Promise<void> {
  const { slugSalvo: slug } = useProjeto.getState()
  const projeto = numeroDoProjeto()
  const consulta = { v: Date.now(), previa: 1 as const }
  try {
    await api('GET /api/projetos/<slug>/imagens/<key>', { slug, key: chave, consulta })
  } catch (erro) {
    if (erro instanceof ErroApi && projeto === numeroDoProjeto()) anotarFalha(slug, chave, ILEGIVEL)
  }
}
