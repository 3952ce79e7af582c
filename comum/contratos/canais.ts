import type {
  ArquivoMudado,
  ChannelKeyboardSfxProfile,
  ChannelWatermarkProfile,
  PatchPerfilCanal,
  PerfilOperacionalCanal,
  ReferenciasCanal,
} from '../canais/perfil-operacional'

interface RespostaPerfil {
  ok: true
  perfil: PerfilOperacionalCanal
}

interface CanalDoProjeto {
  ok: true
  channelId: string | null
  temSnapshot: boolean
  snapshotCriadoEm: string | null
}

type ConfigMarcaDagua = Partial<
  Pick<ChannelWatermarkProfile, 'enabled' | 'widthPercent' | 'opacity' | 'position' | 'marginX' | 'marginY'>
>

/** Forms carry their file in the field `arquivo`. */
export interface RotasCanais {
  'GET /api/canais-operacionais': { resposta: { ok: true; perfis: PerfilOperacionalCanal[] } }
  'POST /api/canais-operacionais': { corpo: PatchPerfilCanal & { channelId: string }; resposta: RespostaPerfil }
  /** Null: the channel has no profile yet. */
  'GET /api/canais-operacionais/<channelId>': { resposta: { ok: true; perfil: PerfilOperacionalCanal | null } }
  'PATCH /api/canais-operacionais/<channelId>': { corpo: PatchPerfilCanal; resposta: RespostaPerfil }
  /** Removes the profile alone, whoever uses it. */
  'DELETE /api/canais-operacionais/<channelId>': { resposta: { ok: true } }
  'POST /api/canais-operacionais/<channelId>/duplicar': { corpo: { destino: string }; resposta: RespostaPerfil }
  /** 409 with `bloqueado` and `referencias` while projects without a copy of their own need the channel. */
  'POST /api/canais-operacionais/<channelId>/excluir-com-seguranca': {
    resposta: { ok: true; referencias: ReferenciasCanal }
  }
  'GET /api/finalizar-video/canais': { resposta: { ok: true; canais: { id: string; nome: string }[] } }

  'GET /api/canais-operacionais/<channelId>/sfx-teclado': { resposta: { ok: true; perfil: ChannelKeyboardSfxProfile } }
  'DELETE /api/canais-operacionais/<channelId>/sfx-teclado': { resposta: { ok: true } }
  'POST /api/canais-operacionais/<channelId>/sfx-teclado/upload': {
    corpo: FormData
    resposta: { ok: true; perfil: ChannelKeyboardSfxProfile }
  }
  'GET /api/canais-operacionais/<channelId>/sfx-teclado/asset': { resposta: Blob }

  'GET /api/channel-branding/<channelId>/marca-dagua': { resposta: { ok: true; perfil: ChannelWatermarkProfile } }
  'POST /api/channel-branding/<channelId>/marca-dagua': {
    corpo: ConfigMarcaDagua & { action?: 'config' | 'restaurar' | 'remover' }
    resposta: { ok: true; perfil: ChannelWatermarkProfile }
  }
  'POST /api/channel-branding/<channelId>/marca-dagua/upload': {
    corpo: FormData
    /** `aviso`: the image has no transparency. */
    resposta: { ok: true; perfil: ChannelWatermarkProfile; aviso?: string }
  }
  'GET /api/channel-branding/<channelId>/marca-dagua/asset': { resposta: Blob }

  'GET /api/projetos/<slug>/canal': {
    resposta: CanalDoProjeto & { snapshotProfile: PerfilOperacionalCanal | null; arquivosMudados: ArquivoMudado[] }
  }
  'POST /api/projetos/<slug>/canal': {
    corpo: { channelId: string | null; forcarNovoSnapshot?: boolean }
    resposta: CanalDoProjeto
  }
}
