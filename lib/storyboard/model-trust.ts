/** What the latest batches let expect of the text model: whether asking it again, or waiting for it, is worth the time. */
export interface ModelTrust {
  failedInRow: number
  silentInRow: number
  lastError?: string
}

export const FULL_TRUST: ModelTrust = { failedInRow: 0, silentInRow: 0 }

/** No key is there to ask with: asking again changes nothing. */
export const cannotAsk = (message: string): boolean => /ausente|não está configurado/i.test(message)

export const afterFailure = (trust: ModelTrust, message: string, silent: boolean): ModelTrust => ({
  failedInRow: cannotAsk(message) ? 2 : trust.failedInRow + 1,
  silentInRow: silent ? trust.silentInRow + 1 : 0,
  lastError: message,
})

/** Pauses and repeated attempts only help a model that answers now and then. */
export const worthWaiting = ({ failedInRow }: ModelTrust): boolean => failedInRow < 2

/** A model that let several batches in a row run out of time would cost hours for a long film. */
export const worthAsking = ({ silentInRow }: ModelTrust): boolean => silentInRow < 4
