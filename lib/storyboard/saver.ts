/** Composed prompts cost nothing to make again, and long records take their time to be written. */
const SAVE_COMPOSED_EVERY_MS = 1000

/** Saves at once what must not be lost, and everything else now and then. */
export function createSaver(save: () => Promise<void>): (atOnce: boolean) => Promise<void> {
  let savedAt = 0
  return async (atOnce) => {
    if (!atOnce && Date.now() - savedAt < SAVE_COMPOSED_EVERY_MS) return
    await save()
    savedAt = Date.now()
  }
}
