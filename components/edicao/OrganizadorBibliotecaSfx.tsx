import { useState } from 'react'
import { create } from 'zustand'
import { Desfecho, useAcaoLonga } from '@/components/ui/Desfecho'
import { Dialogo } from '@/components/ui/Dialogo'
import { ListaLonga } from '@/components/ui/ListaLonga'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { Segmentos } from '@/components/ui/Segmentos'
import type { CategoriaSfx, SfxClassificado } from '@/comum/bibliotecas'
import { SFX_TIPO_LABELS, SFX_TIPOS, type TipoSfx } from '@/comum/edicao'
import { textoDoErro } from '@/pagina/api/cliente'
import { corrigirCategoriaSfx, reclassificarBibliotecaSfx, useIndiceSfx } from '@/pagina/api/indice-sfx'
import { tentarNovamente, useSalvamento } from '@/pagina/api/salvar-config'
import { OuvirSom } from './OuvirSom'

const ROTULOS_CATEGORIA_SFX: Record<CategoriaSfx, string> = { ...SFX_TIPO_LABELS, desconhecido: 'Desconhecido' }

type FiltroCategoriaSfx = 'todas' | CategoriaSfx

/** Filter and sound are found again when the organiser is opened anew. */
const useOrganizador = create<{ filtro: FiltroCategoriaSfx; som: { nome: string; caminho: string } | null }>(() => ({
  filtro: 'todas',
  som: null,
}))

function Filtros({ itens }: { itens: SfxClassificado[] }) {
  const filtro = useOrganizador((organizador) => organizador.filtro)
  const semTipo = itens.filter(({ categoriaEfetiva }) => categoriaEfetiva === 'desconhecido').length
  return (
    <Segmentos<FiltroCategoriaSfx>
      rotulo="Categoria"
      opcoes={[
        { valor: 'todas', rotulo: `Todas (${itens.length})` },
        {
          valor: 'desconhecido',
          rotulo: (
            <span className={filtro === 'desconhecido' ? 'text-aviso' : undefined}>Não classificados ({semTipo})</span>
          ),
        },
        ...SFX_TIPOS.map((tipo) => ({ valor: tipo, rotulo: SFX_TIPO_LABELS[tipo] })),
      ]}
      valor={filtro}
      aoEscolher={(escolhido) => useOrganizador.setState({ filtro: escolhido })}
    />
  )
}

function Efeito({ item }: { item: SfxClassificado }) {
  const { nome, caminho, duracaoSeg, categoriaSugerida, confianca, categoriaManual, categoriaPasta } = item
  return (
    <article className="grid grid-cols-1 gap-2 rounded-md bg-fundo p-3" aria-label={nome}>
      <p className="flex justify-between gap-3">
        <b className="truncate font-medium" title={caminho}>
          {nome}
        </b>
        <span className="text-fraco text-sm">{duracaoSeg === null ? '?' : `${duracaoSeg.toFixed(1)}s`}</span>
      </p>
      <div className="flex flex-wrap items-center gap-x-3 gap-y-2 text-sm text-suave">
        <button
          type="button"
          className="botao botao-pequeno"
          onClick={() => useOrganizador.setState({ som: { nome, caminho } })}
        >
          ▶ Ouvir
        </button>
        <select
          className="campo w-auto py-1"
          aria-label={`Categoria de ${nome}`}
          value={categoriaManual ?? ''}
          onChange={({ target }) => corrigirCategoriaSfx(caminho, (target.value || null) as TipoSfx | null)}
        >
          <option value="">Usar sugestão automática</option>
          {SFX_TIPOS.map((tipo) => (
            <option key={tipo} value={tipo}>
              {SFX_TIPO_LABELS[tipo]}
            </option>
          ))}
        </select>
        <span>
          <span className={item.categoriaEfetiva === 'desconhecido' ? 'text-aviso' : undefined}>
            Sugerida: {ROTULOS_CATEGORIA_SFX[categoriaSugerida]} ({confianca}%)
          </span>
          {categoriaManual && <span className="text-ok"> · Corrigido: {SFX_TIPO_LABELS[categoriaManual]}</span>}
          {categoriaPasta && ` · Pasta: ${SFX_TIPO_LABELS[categoriaPasta]}`}
        </span>
      </div>
    </article>
  )
}

function Efeitos({ itens }: { itens: SfxClassificado[] }) {
  const filtro = useOrganizador((organizador) => organizador.filtro)
  const filtrados = filtro === 'todas' ? itens : itens.filter(({ categoriaEfetiva }) => categoriaEfetiva === filtro)
  if (!filtrados.length) {
    return (
      <p className="py-6 text-center text-suave">
        {itens.length
          ? 'Nenhum item nesse filtro.'
          : 'Biblioteca vazia ou nunca classificada — clique em "(Re)classificar biblioteca".'}
      </p>
    )
  }
  return (
    <ListaLonga
      key={filtro}
      rotulo="Efeitos da biblioteca"
      itens={filtrados}
      porTrecho={10}
      altura={1070}
      className="grid-cols-1"
    >
      {(item) => <Efeito key={item.caminho} item={item} />}
    </ListaLonga>
  )
}

/** The screen says it too, but lies below this dialog. */
function CorrecaoNaoSalva() {
  const estado = useSalvamento((salvamento) => salvamento.estado)
  if (estado?.tipo !== 'erro') return null
  return (
    <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={tentarNovamente}>
      {estado.mensagem}
    </NotaComBotao>
  )
}

/** Shows what each effect of the library sounds like, and lets the user correct it. No file is touched. */
export function OrganizadorBibliotecaSfx({ onClose }: { onClose: () => void }) {
  const { itens, erro, reler } = useIndiceSfx()
  const { agir, ocupada, desfecho } = useAcaoLonga('classificar-sfx')
  const som = useOrganizador((organizador) => organizador.som)
  const [deAntes] = useState(som)
  return (
    <Dialogo
      titulo="🗂 Organizar biblioteca de SFX"
      descricao="Classificação local por som (duração, ataque, tendência de energia, grave) — aproximada, nunca renomeia/move/apaga o arquivo original. Correções manuais sempre têm prioridade e nunca são enviadas pra fora do computador."
      aoFechar={onClose}
      fundoFecha
      fechar="✕ Fechar"
      largura="52rem"
      alto
      acoes={
        som && (
          <div className="min-w-0 flex-1">
            <OuvirSom som={som} calado={som === deAntes} />
          </div>
        )
      }
    >
      <div className="sticky -top-4 z-1 -mt-4 grid grid-cols-1 justify-items-start gap-2 bg-painel py-4">
        <Filtros itens={itens ?? []} />
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={ocupada}
          aria-busy={ocupada}
          onClick={() => agir({ fazer: reclassificarBibliotecaSfx, falha: 'Erro ao classificar a biblioteca.' })}
        >
          {ocupada ? 'Classificando...' : '🔄 (Re)classificar biblioteca'}
        </button>
        <Desfecho de={desfecho} />
        <CorrecaoNaoSalva />
      </div>
      {erro && (
        <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={reler}>
          {textoDoErro(erro, 'Erro ao consultar a biblioteca de SFX.')}
        </NotaComBotao>
      )}
      {itens ? <Efeitos itens={itens} /> : !erro && <p className="py-6 text-center text-suave">Carregando...</p>}
    </Dialogo>
  )
}
