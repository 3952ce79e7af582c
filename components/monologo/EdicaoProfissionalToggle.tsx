import { useMutation, useQuery } from '@tanstack/react-query'
import { Carregando } from '@/components/ui/Carregando'
import { Falha } from '@/components/ui/Falha'
import { Marcador } from '@/components/ui/Marcador'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaEdicaoBRV } from '@/pagina/api/monologo'

/** By which edit an episode is finished. It changes nothing that is there, and begins nothing. */
export function EdicaoProfissionalToggle({ slug }: { slug: string }) {
  const consulta = consultaEdicaoBRV(slug)
  const { data, error } = useQuery(consulta)
  const escolha = useMutation({
    mutationFn: (professionalEditingEnabled: boolean) =>
      api('POST /api/bravelo/edicao-profissional/<slug>', { slug, corpo: { professionalEditingEnabled } }),
    onSuccess: (nova) => consultas.setQueryData(consulta.queryKey, nova),
  })
  if (!data) {
    const falha = 'Não foi possível carregar o estado da edição profissional.'
    const semConexao = 'Sem conexão — não foi possível carregar o estado da edição profissional.'
    return error ? (
      <Falha>{textoDoErro(error, falha, semConexao)}</Falha>
    ) : (
      <Carregando>Carregando edição profissional...</Carregando>
    )
  }
  const { professionalEditingEnabled: ativa, definidaExplicitamente } = data
  return (
    <div className="grid grid-cols-1 gap-2">
      <Marcador marcado={ativa} disabled={escolha.isPending} aoMudar={escolha.mutate}>
        <b className="block font-semibold">Edição profissional (SCRIPT EDIT 1)</b>
        <span className="block text-sm text-suave">
          {ativa
            ? 'Ativa — movimento protegido, atmosfera, música com ducking, legendas Speed.'
            : 'Desativada — usa o exportador clássico (Ken Burns simples).'}
        </span>
        {!definidaExplicitamente && (
          <span className="block text-aviso text-sm">
            Este projeto ainda não tem uma escolha salva — hoje usa o exportador clássico até você ativar aqui.
          </span>
        )}
      </Marcador>
      <Falha className="text-sm">
        {escolha.error &&
          textoDoErro(escolha.error, 'Falha ao salvar a escolha.', 'Sem conexão — não foi possível salvar a escolha.')}
      </Falha>
      <p className="text-fraco text-xs">
        Alterna só a pós-produção — nunca regenera roteiro, narração ou imagens, nunca inicia render sozinho.
      </p>
    </div>
  )
}
