/** A channel whose members see each other. */
export interface PresenceChannel {
  readonly established: boolean
  onMembers(handler: (userIds: number[]) => void): void
  onJoin(handler: (userId: number) => void): void
  onLeave(handler: (userId: number) => void): void
  onEvent(name: string, handler: (data: unknown) => void): void
}

export interface RealtimeClient {
  readonly connected: boolean
  socketId(): string | undefined
  join(channel: string): PresenceChannel
  leave(channel: string): void
}

/** The app-wide connection for live changes. There is none before the first record is opened. */
export const realtime: { client: RealtimeClient | null } = { client: null }
