import { useQuery } from '@tanstack/react-query'
import { Dialogo } from '@/components/ui/Dialogo'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { PROVEDORES_CHAVE_API } from '@/comum/chaves'
import { consultaChaves } from '@/pagina/api/chaves'
import { consultas } from '@/pagina/api/consultas'
import { consultaNarracaoStatus } from '@/pagina/api/vozes'
import { lumora } from '@/pagina/desktop'
import { AgnesTempUploadConfig } from './AgnesTempUploadConfig'
import { AssinaturaDoreRavizov } from './AssinaturaDoreRavizov'
import { Atualizacoes } from './Atualizacoes'
import { ChaveDoProvedor } from './ChaveDoProvedor'
import { Diagnostico } from './Diagnostico'
import { LimiteDiarioAgnes } from './LimiteDiarioAgnes'
import { PastaDosProjetos } from './PastaDosProjetos'
import { ProvedorNarracaoAzure } from './ProvedorNarracaoAzure'
import { RelatorioSuporte } from './RelatorioSuporte'

/** What each operating system calls the place that guards the keys. */
const COFRES = [
  [/Windows/, 'DPAPI'],
  [/Mac/, 'Keychain'],
  [/./, 'Secret Service'],
] as const

function descricao(noDesktop: boolean): string {
  if (!noDesktop) return 'Modo desenvolvimento — chaves salvas localmente, com fallback pro .env.local.'
  const cofre = COFRES.find(([sistema]) => sistema.test(navigator.userAgent))?.[1]
  return `Rodando como app desktop — chaves protegidas por criptografia do sistema (${cofre}).`
}

/** Everything that connects the program to outside services and to this computer. */
export function ConfiguracaoApis({ onClose }: { onClose: () => void }) {
  const desktop = lumora()
  const { error } = useQuery(consultaChaves)
  const assinaturaInativa = useQuery(consultaNarracaoStatus).data?.doreravizovAssinaturaInativa
  return (
    <Dialogo
      titulo="⚙️ Configurações de APIs"
      descricao={descricao(desktop !== undefined)}
      largura="56rem"
      aoFechar={onClose}
    >
      {error && (
        <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={() => consultas.invalidateQueries()}>
          Não foi possível ler as chaves salvas neste computador.
        </NotaComBotao>
      )}
      <div>
        <ul className="-mt-4 divide-y divide-linha">
          {PROVEDORES_CHAVE_API.map((provedor) => (
            <ChaveDoProvedor
              key={provedor.id}
              provedor={provedor}
              assinaturaInativa={provedor.id === 'doreravizov' && assinaturaInativa}
            >
              {provedor.id === 'doreravizov' && <AssinaturaDoreRavizov />}
              {provedor.id === 'agnes' && (
                <>
                  <LimiteDiarioAgnes />
                  <AgnesTempUploadConfig />
                </>
              )}
            </ChaveDoProvedor>
          ))}
        </ul>
        <ProvedorNarracaoAzure />
        <PastaDosProjetos />
        <RelatorioSuporte />
        {desktop && <Atualizacoes desktop={desktop} />}
        <Diagnostico />
      </div>
    </Dialogo>
  )
}
