export const limit: number
export function landingSize(folder?: string): Promise<number>
