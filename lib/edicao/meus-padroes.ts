import type { RespostaDe } from '@/comum/contratos/rotas'
import { MARCA_DAGUA_POSICOES, MUSICA_MODOS, type PatchEdicao, SFX_INTENSIDADES } from '@/comum/edicao'
import { LEGENDA_ESTILOS_VALIDOS } from '@/comum/legendas'
import { numerosNaFaixa } from '@/comum/numeros'
import { comoTexto, type Registro } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { carregarVozPadraoGeral, removerVozPadraoGeral } from '@/lib/narracao/perfis-canal'
import { FAIXAS_MARCA_DAGUA, umDe } from './entrada'
import { carregarScriptEdit1PadraoGlobal, SCRIPT_EDIT_1_DEFAULTS, salvarScriptEdit1PadraoGlobal } from './padrao-global'
import { soConhecidos } from './valores-conhecidos'

const recusar = (mensagem: string) => new ErroApp(400, mensagem, { dados: { ok: false } })

/** The sections for which the user has defaults: what a request sets of each, and what is left once they are removed. */
const CATEGORIAS = {
  marcaDagua: {
    definir: (pedido: Registro) => ({
      ativado: true,
      arquivo: comoTexto(pedido.arquivo) || null,
      posicao: umDe(MARCA_DAGUA_POSICOES, pedido.posicao, 'inferior-direita'),
      ...numerosNaFaixa(pedido, FAIXAS_MARCA_DAGUA),
    }),
    removida: { ativado: false, arquivo: null },
  },
  legenda: {
    definir: (pedido: Registro) => ({ ativado: true, estilo: umDe(LEGENDA_ESTILOS_VALIDOS, pedido.estilo, 'cinema') }),
    removida: SCRIPT_EDIT_1_DEFAULTS.legenda,
  },
  musica: {
    definir: (pedido: Registro) => ({ modo: umDe(MUSICA_MODOS, pedido.modo, 'automatica') }),
    removida: SCRIPT_EDIT_1_DEFAULTS.musica,
  },
  sfx: {
    definir: (pedido: Registro) => ({
      ativado: true,
      intensidade: umDe(SFX_INTENSIDADES, pedido.intensidade, 'media'),
    }),
    removida: SCRIPT_EDIT_1_DEFAULTS.sfx,
  },
} satisfies { [S in keyof PatchEdicao]: { definir: (pedido: Registro) => PatchEdicao[S]; removida: PatchEdicao[S] } }

type Categoria = keyof typeof CATEGORIAS

const ehCategoria = (valor: unknown): valor is Categoria => Object.hasOwn(CATEGORIAS, String(valor))

/** The user's own defaults, laid over the program's. */
export async function lerMeusPadroes(): Promise<RespostaDe<'GET /api/meus-padroes'>> {
  const [doUsuario, voz] = await Promise.all([carregarScriptEdit1PadraoGlobal(), carregarVozPadraoGeral()])
  const secao = <S extends Categoria>(nome: S) => ({
    ...SCRIPT_EDIT_1_DEFAULTS[nome],
    ...soConhecidos(nome, doUsuario[nome]),
    definida: doUsuario[nome] !== undefined,
  })
  return {
    ok: true,
    marcaDagua: { ...secao('marcaDagua'), definida: Boolean(doUsuario.marcaDagua?.arquivo) },
    legenda: secao('legenda'),
    musica: secao('musica'),
    sfx: secao('sfx'),
    voz: { definida: voz !== null, voiceId: voz?.defaultVoiceId ?? null },
  }
}

/** Sets or removes one of the user's defaults. */
export async function mudarMeusPadroes(pedido: Registro): Promise<RespostaDe<'POST /api/meus-padroes'>> {
  const { categoria, action } = pedido
  const definir = action === 'definir'
  if (!definir && action !== 'remover') throw recusar('Parâmetros inválidos.')
  if (categoria === 'voz') {
    if (definir) throw recusar('Use /api/narracao/padrao-geral pra definir a voz padrão.')
    await removerVozPadraoGeral()
  } else if (ehCategoria(categoria)) {
    const { definir: lida, removida } = CATEGORIAS[categoria]
    await salvarScriptEdit1PadraoGlobal({ [categoria]: definir ? lida(pedido) : removida })
  } else {
    throw recusar('Parâmetros inválidos.')
  }
  return { ok: true, categoria }
}
