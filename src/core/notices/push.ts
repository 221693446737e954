/** How messages reach this device while the app is closed. */
export interface PushService {
  /** The state of the permission, or why there can be none: a key of `NotifyStatusTable`. */
  permission(): Promise<string>
  /** Asks the user, and gives the state after that. */
  ask(): Promise<string>
  /** Hands over the token under which the server reaches this device. */
  register(take: (token: string) => Promise<unknown>, fail: () => void): Promise<unknown>
  unregister(): Promise<unknown>
}
