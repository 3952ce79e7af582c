import type { ChavePadraoSemantico, ItemAnaliseSemantica, PadraoSemantico } from '@/comum/biblioteca-edicao'
import { dobrar } from './indice-edicao-tags'

interface Regra extends Pick<PadraoSemantico, 'duracaoSeg' | 'opacidade' | 'intensidade' | 'regrasDeUso' | 'fallback'> {
  padrao: ChavePadraoSemantico
  /** Which approved files can serve; without it none ever does. */
  serve?: (item: ItemAnaliseSemantica) => boolean
  /** Of several files the shortest, not the first by name; its own length is how long it is seen. */
  maisCurto?: true
  /** Said when no file serves. */
  semArquivo: string
}

const transparente = ({ categoria, tecnica }: ItemAnaliseSemantica) =>
  categoria === 'elementos-visuais' && tecnica === 'alfa'

const chamado = ({ nome }: ItemAnaliseSemantica, termo: string) => dobrar(nome).includes(termo)

/** In the order in which they choose: a file serves only one. */
export const PADROES_SEMANTICOS: readonly Regra[] = [
  {
    padrao: 'localizacao',
    serve: (item) => transparente(item) && item.tags.includes('mapa'),
    duracaoSeg: 2,
    opacidade: 0.85,
    intensidade: 'media',
    regrasDeUso: 'Cenas com role geográfico (localização/mapa estratégico) — canto superior esquerdo, discreto.',
    semArquivo: 'Nenhum candidato aprovado (postal/mapa) — categoria fica sem asset até novo recálculo manual.',
    fallback: 'Sem card — cena segue só com a imagem.',
  },
  {
    padrao: 'dataEpoca',
    serve: (item) => transparente(item) && chamado(item, 'pedaco de papel'),
    duracaoSeg: 1.8,
    opacidade: 0.8,
    intensidade: 'media',
    regrasDeUso: 'Menção clara de ano/século/época na narração — canto superior esquerdo, discreto.',
    semArquivo: 'Nenhum candidato aprovado (papel/nota) — categoria fica sem asset até novo recálculo manual.',
    fallback: 'Sem elemento — cena segue só com a imagem.',
  },
  {
    padrao: 'destaqueNumero',
    serve: (item) => transparente(item) && chamado(item, 'black tape'),
    duracaoSeg: 1.6,
    opacidade: 0.8,
    intensidade: 'baixa',
    regrasDeUso:
      'Número importante com unidade (km, metros, %, mil/milhões) na narração — canto superior esquerdo, discreto.',
    semArquivo: 'Nenhum candidato aprovado (etiqueta/nota) — categoria fica sem asset até novo recálculo manual.',
    fallback: 'Sem elemento — cena segue só com a imagem.',
  },
  {
    padrao: 'explicacaoTecnica',
    serve: (item) => transparente(item) && item.tags.includes('elemento-explicativo'),
    duracaoSeg: 1.8,
    opacidade: 0.75,
    intensidade: 'baixa',
    regrasDeUso: 'Shots de role técnico/evidência científica — seta/rabisco discreto no canto superior esquerdo.',
    semArquivo: 'Nenhum candidato aprovado (seta explicativa) — categoria fica sem asset até novo recálculo manual.',
    fallback: 'Sem elemento — cena segue só com a imagem.',
  },
  {
    padrao: 'atmosferaTensao',
    serve: (item) => item.categoria === 'overlays' && chamado(item, 'film damage'),
    duracaoSeg: 2.5,
    opacidade: 0.14,
    intensidade: 'media',
    regrasDeUso: 'Shots de role de tensão narrativa — grão/dano de filme em opacidade muito baixa, tela inteira.',
    semArquivo: 'Nenhum candidato aprovado (textura de grão) — categoria fica sem asset até novo recálculo manual.',
    fallback: 'Sem overlay — cena segue limpa.',
  },
  {
    padrao: 'revelacao',
    serve: (item) => item.categoria === 'overlays' && chamado(item, 'noise tv') && item.duracaoSeg !== null,
    maisCurto: true,
    duracaoSeg: 0.6,
    opacidade: 0.3,
    intensidade: 'media',
    regrasDeUso: 'Shots que entram em role de revelação/cliffhanger — flash curto de ruído de sinal, tela inteira.',
    semArquivo: 'Nenhum candidato aprovado (flash curto) — categoria fica sem asset até novo recálculo manual.',
    fallback: 'Sem flash — a transição de identidade (LOTE 5) já marca a revelação.',
  },
  {
    padrao: 'mudancaBloco',
    duracaoSeg: 0,
    opacidade: 0,
    intensidade: 'baixa',
    regrasDeUso:
      'Reservado — nunca ativado automaticamente enquanto a transição de mudança de bloco já cobrir esse papel.',
    semArquivo:
      'Decisão deliberada: a mudança de bloco já é marcada pela transição oficial de identidade (LOTE 5, matte-luma) — aplicar TAMBÉM um asset semântico no mesmo ponto seria redundante e poluiria a tela.',
    fallback: 'Sem asset — o corte/transição de identidade já comunica a mudança.',
  },
]
