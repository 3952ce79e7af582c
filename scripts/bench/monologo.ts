import path from 'node:path'
import sharp from 'sharp'
import { adaptarBraveloParaCanonical } from '@/lib/bravelo/edicao/adaptador'
import { construirPlanoEdicao } from '@/lib/bravelo/edicao/plano'
import { renderizarEdicaoProfissional } from '@/lib/bravelo/edicao/render'
import { raizDosProjetos } from '@/lib/storage/pasta-projeto'
import { criarEpisodio } from './episodio'
import { type Medida, medirProgramas } from './medir'
import { encherMusicas } from './sala'

const SEGUNDOS_POR_CENA = 5
const FALAS = [
  'Ninguém me avisou que o primeiro dia no mar seria o mais longo da minha vida.',
  'Eu aprendi a contar as horas pelo som do motor e pelo frio nas botas velhas.',
]

/** Has a monologue of about so many minutes edited with all that its film can have. */
export async function editarMonologo(
  raiz: string,
  minutos: number,
  imagem: (cena: number) => Buffer,
): Promise<{ medida: Medida; filme: string }> {
  encherMusicas(raiz, 3)
  const slug = 'brv-video-monologo'
  const falas = Array.from({ length: (minutos * 60) / SEGUNDOS_POR_CENA }, (_, i) => FALAS[i % 2] as string)
  const titulo = 'A vida de um pescador'
  const direcao = (i: number) => ({ keyMoment: i % 9 === 7, impactCut: i % 7 === 5 })
  const pasta = await criarEpisodio(raizDosProjetos(), slug, { titulo, estagios: [falas], imagem, direcao })
  const marca = path.join(raiz, 'marca.png')
  await sharp({ create: { width: 200, height: 200, channels: 4, background: '#e0a000' } }).toFile(marca)

  const { project } = await adaptarBraveloParaCanonical(slug)
  project.captions.ativado = true
  Object.assign(project.branding, { watermarkAtivado: true, watermarkPath: marca })
  const filme = path.join(pasta, 'export', 'video_final.mp4')
  const medida = await medirProgramas(async () => {
    const opcoes = { destino: filme, dirTemp: path.join(pasta, '_tmp') }
    const { mensagemErro } = await renderizarEdicaoProfissional(project, construirPlanoEdicao(project), opcoes)
    if (mensagemErro) throw new Error(mensagemErro)
  })
  return { medida, filme }
}
