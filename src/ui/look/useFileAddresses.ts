import { onScopeDispose } from 'vue'

/** Makes addresses for files of this device. They are good for as long as the calling component stands. */
export function useFileAddresses() {
  const addresses: string[] = []
  onScopeDispose(() => addresses.forEach(address => URL.revokeObjectURL(address)))

  return (file: File) => {
    const address = URL.createObjectURL(file)
    addresses.push(address)
    return address
  }
}
