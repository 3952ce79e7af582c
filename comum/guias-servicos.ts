import { obterServico, type ServiceId } from './service-catalog'

/** How a person without technical knowledge gets a service's key into this program. */
export interface GuiaConexao {
  servico: ServiceId
  titulo: string
  passos: readonly string[]
  avisoInterfaceQuandoMuda: string
  /** The day on which the service's pages were last looked at. */
  ultimaRevisao: string
}

const AVISO =
  'As telas do provedor podem mudar com o tempo — os passos abaixo são o caminho geral, não um espelho exato da tela de hoje.'

const TESTAR = 'Clique em "Colar e salvar" e termine com "Testar conexão".'

interface Guia {
  titulo: string
  passos: readonly string[]
  /** What only this service needs to have said. */
  aviso?: string
}

const GUIAS: Record<ServiceId, Guia> = {
  openrouter: {
    titulo: 'Como conectar o OpenRouter',
    passos: [
      'Clique em "Criar conta" neste cartão e entre no site do OpenRouter, ou crie uma conta.',
      'Clique em "Obter chave" para abrir a área de chaves de API ("Keys").',
      'Crie uma chave nova e dê a ela um nome fácil de lembrar, como Lumora.',
      'Copie a chave assim que ela aparecer: o site só a mostra uma vez.',
      'Volte para a Lumora e cole a chave no campo deste cartão.',
      TESTAR,
    ],
  },
  together: {
    titulo: 'Como conectar a Together AI',
    passos: [
      'Clique em "Criar conta" neste cartão e entre no site da Together AI, ou crie uma conta.',
      'Confirme o seu e-mail, se o site pedir.',
      'Clique em "Obter chave" para abrir a área de chaves de API ("API Keys").',
      'Crie uma chave nova, ou use a que o site já criou para você.',
      'Copie a chave.',
      'Volte para a Lumora e cole a chave no campo deste cartão.',
      TESTAR,
    ],
  },
  gemini: {
    titulo: 'Como conectar o Gemini',
    passos: [
      'Clique em "Criar conta" neste cartão e entre no Google AI Studio com uma conta Google comum.',
      'Clique em "Obter chave" para abrir a página de chaves do AI Studio.',
      'Use o botão de criar chave de API ("Create API key") e aceite o projeto sugerido.',
      'Copie a chave que aparece.',
      'Volte para a Lumora e cole a chave no campo deste cartão.',
      TESTAR,
    ],
  },
  azureSpeech: {
    titulo: 'Como conectar o Microsoft Azure Speech',
    passos: [
      'Clique em "Criar conta" neste cartão e entre com uma conta Microsoft, ou crie uma.',
      'Clique em "Obter chave" para abrir o portal do Azure.',
      'No portal, crie um recurso do tipo Speech ("Serviço de Fala").',
      'Escolha a região do recurso e anote-a, por exemplo Brazil South ou East US.',
      'Com o recurso criado, abra nele a página "Chaves e Ponto de Extremidade" ("Keys and Endpoint").',
      'Copie uma das duas chaves: qualquer uma serve.',
      'Volte para a Lumora e cole a chave no campo deste cartão.',
      'No campo da região, repita a do quarto passo, por exemplo brazilsouth ou eastus.',
      TESTAR,
    ],
  },
  huggingface: {
    titulo: 'Como conectar a Hugging Face',
    passos: [
      'Clique em "Criar conta" neste cartão e entre no site da Hugging Face, ou crie uma conta.',
      'Clique em "Obter chave" para abrir a área de tokens de acesso ("Access Tokens").',
      'Crie um token novo: a permissão de leitura ("Read") é suficiente.',
      'Copie o token.',
      'Volte para a Lumora e cole o token no campo deste cartão.',
      TESTAR,
    ],
  },
  groq: {
    titulo: 'Como conectar o Groq',
    passos: [
      'Clique em "Criar conta" neste cartão e entre no console da Groq, ou crie uma conta.',
      'Clique em "Obter chave" para abrir a área de chaves de API ("API Keys").',
      'Crie uma chave nova e dê a ela um nome fácil de lembrar, como Lumora.',
      'Copie a chave assim que ela aparecer: o site só a mostra uma vez.',
      'Volte para a Lumora e cole a chave no campo deste cartão.',
      TESTAR,
    ],
    aviso:
      'Um "limite atingido" depois de muito uso não quer dizer que a chave é inválida: aguarde a renovação da cota ou escolha outro provedor de roteiro.',
  },
  doreravizov: {
    titulo: 'Como conectar o DoreRavizov',
    passos: [
      'Abra o site do DoreRavizov e entre na sua conta.',
      'Confirme que a sua assinatura está ativa.',
      'Abra a área da conta e encontre nela a sua chave de API.',
      'Copie a chave.',
      'Volte para a Lumora e cole a chave no campo deste cartão.',
      TESTAR,
    ],
    aviso: 'O DoreRavizov é opcional: a Lumora funciona normalmente sem ele, com outra voz.',
  },
}

export function obterGuia(servico: ServiceId): GuiaConexao {
  const { titulo, passos, aviso } = GUIAS[servico]
  return {
    servico,
    titulo,
    passos,
    avisoInterfaceQuandoMuda: aviso ? `${AVISO} ${aviso}` : AVISO,
    ultimaRevisao: obterServico(servico)?.lastVerifiedAt ?? '',
  }
}
