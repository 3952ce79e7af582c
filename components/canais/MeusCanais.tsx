import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import { Falha } from '@/components/ui/Falha'
import type { CanalEditorial } from '@/comum/canais/tipos'
import { duplicarCanalComPerfil, excluirCanalComSeguranca } from '@/pagina/acoes/perfil-canal'
import { textoDoErro } from '@/pagina/api/cliente'
import { arquivarCanal, lerCanaisCustom, restaurarCanal, useCanais } from '@/pagina/estado/canais'
import { perguntar } from '@/pagina/estado/tela'
import { ChannelManager } from './gerenciador/ChannelManager'
import { NomeDaCopia } from './NomeDaCopia'
import { AssistenteCanal } from './perfil/AssistenteCanal'
import { SinalDeCopia } from './SinalDeCopia'

async function arquivar({ id, name }: CanalEditorial): Promise<void> {
  const mensagem = `Arquivar "${name}"? Projetos que já usam este canal continuam funcionando normalmente (o snapshot deles é preservado) — arquivar só impede que ele seja escolhido em vídeos novos.`
  if (await perguntar({ titulo: 'Arquivar canal', mensagem, confirmar: 'Arquivar' })) arquivarCanal(id)
}

async function excluir(canal: CanalEditorial): Promise<void> {
  const mensagem = `Excluir permanentemente "${canal.name}"? Esta ação remove a identidade, a marca-d'água/logo/SFX de teclado salvos e a configuração operacional deste canal. Projetos que já têm um snapshot congelado deste canal continuam funcionando normalmente.`
  const sim = await perguntar({ titulo: 'Excluir canal', mensagem, confirmar: 'Excluir', perigo: true })
  if (sim) await excluirCanalComSeguranca(canal)
}

interface Acao {
  icone: string
  nome: string
  dica: string
  fazer: (canal: CanalEditorial) => void | Promise<void>
}

const ARQUIVAR: Acao = {
  icone: '📦',
  nome: 'Arquivar',
  dica: 'Arquivar (nunca afeta projetos que já usam este canal)',
  fazer: arquivar,
}
const RESTAURAR: Acao = { icone: '↺', nome: 'Restaurar', dica: 'Restaurar', fazer: ({ id }) => restaurarCanal(id) }
const EXCLUIR: Acao = {
  icone: '🗑️',
  nome: 'Excluir',
  dica: 'Excluir com segurança (bloqueado se algum projeto sem snapshot ainda depender deste canal)',
  fazer: excluir,
}

/** A copy of a built-in channel is only its edited text: it can be neither archived nor deleted. */
const acoesDe = ({ isBuiltIn, status }: CanalEditorial): Acao[] =>
  isBuiltIn ? [] : [status === 'archived' ? RESTAURAR : ARQUIVAR, EXCLUIR]

const SemCanais = ({ aoCriar, aoFechar }: { aoCriar: () => void; aoFechar: () => void }) => (
  <div className="grid justify-items-center gap-4 py-8 text-center">
    <span className="text-2xl">🏷️</span>
    <h3 className="font-semibold text-lg">Você ainda não criou nenhum perfil de canal.</h3>
    <p className="max-w-lg text-pretty text-suave">
      Um perfil de canal guarda marca-d'água, logo, voz, música e edição — pra usar sempre que quiser em qualquer vídeo.
      É totalmente opcional: sem canal, seus vídeos saem sem marca-d'água nem logo, com os padrões gerais.
    </p>
    <div className="flex flex-wrap justify-center gap-2">
      <button type="button" className="botao botao-principal" onClick={aoCriar}>
        + Criar meu primeiro canal
      </button>
      <button type="button" className="botao min-h-11" onClick={aoFechar}>
        Continuar sem canal
      </button>
    </div>
  </div>
)

/** The user's own channels: what each gives its videos. */
export function MeusCanais({ onClose }: { onClose: () => void }) {
  const canais = useCanais(lerCanaisCustom)
  /** The channel in the form; null is a new one. */
  const [emEdicao, setEmEdicao] = useState<CanalEditorial | null | undefined>()
  const [emCopia, setEmCopia] = useState<CanalEditorial>()
  const [verArquivados, setVerArquivados] = useState(false)
  const [editorial, setEditorial] = useState(false)
  const acao = useMutation({ mutationFn: async (fazer: () => void | Promise<void>) => fazer() })

  if (emEdicao !== undefined) {
    const voltar = () => setEmEdicao(undefined)
    return <AssistenteCanal canal={emEdicao} aoSalvar={voltar} aoCancelar={voltar} />
  }
  const criar = () => setEmEdicao(null)
  const arquivados = canais.filter(({ status }) => status === 'archived')
  const ativos = canais.filter(({ status }) => status !== 'archived')
  const icone = 'botao botao-quieto botao-icone shrink-0'
  return (
    <Dialogo
      titulo="Meus canais"
      descricao="Identidade e padrões de pós-produção — opcional, nunca obrigatório"
      largura="44rem"
      aoFechar={onClose}
    >
      {!canais.length && <SemCanais aoCriar={criar} aoFechar={onClose} />}
      {canais.length > 0 && (
        <>
          <div className="flex flex-wrap items-center gap-2">
            <button type="button" className="botao botao-principal" onClick={criar}>
              + Criar novo canal
            </button>
            {arquivados.length > 0 && (
              <button type="button" className="botao botao-quieto" onClick={() => setVerArquivados(!verArquivados)}>
                {verArquivados ? 'Ocultar arquivados' : 'Ver arquivados'}
              </button>
            )}
          </div>
          <Falha className="whitespace-pre-line text-pretty">{acao.error && textoDoErro(acao.error)}</Falha>
          <ul className="divide-y divide-linha empty:hidden">
            {[...ativos, ...(verArquivados ? arquivados : [])].map((canal) => (
              <li key={canal.id} className="flex items-center gap-1 py-2">
                <span className="mr-auto min-w-0 truncate" title={canal.name}>
                  {canal.icon} {canal.name}
                  {canal.status === 'archived' && <span className="text-fraco text-sm"> [arquivado]</span>}
                </span>
                <button
                  type="button"
                  className="botao botao-pequeno"
                  title="Editar"
                  disabled={acao.isPending}
                  onClick={() => setEmEdicao(canal)}
                >
                  Editar
                </button>
                <button
                  type="button"
                  className={icone}
                  title="Duplicar"
                  aria-label={`Duplicar ${canal.name}`}
                  disabled={acao.isPending}
                  onClick={() => setEmCopia(canal)}
                >
                  <SinalDeCopia />
                </button>
                {acoesDe(canal).map((outra) => (
                  <button
                    key={outra.icone}
                    type="button"
                    className={icone}
                    title={outra.dica}
                    aria-label={`${outra.nome} ${canal.name}`}
                    disabled={acao.isPending}
                    onClick={() => acao.mutate(() => outra.fazer(canal))}
                  >
                    {outra.icone}
                  </button>
                ))}
              </li>
            ))}
          </ul>
          <button type="button" className="elo justify-self-start text-suave" onClick={() => setEditorial(true)}>
            🎬 Editorial avançado (nicho, tom, temas, planejamento de vídeos)
          </button>
        </>
      )}
      {emCopia && (
        <NomeDaCopia
          canal={emCopia}
          aoFechar={() => setEmCopia(undefined)}
          aoEscolher={(nome) => {
            setEmCopia(undefined)
            acao.mutate(() => duplicarCanalComPerfil(emCopia, nome))
          }}
        />
      )}
      {editorial && <ChannelManager onClose={() => setEditorial(false)} />}
    </Dialogo>
  )
}
