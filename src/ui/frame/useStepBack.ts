import { useRouter } from 'vue-router'

/** Goes one step back in the history. Who opened this very page first is led to the sign-in. */
export function useStepBack() {
  const router = useRouter()
  return () => (router.options.history.state.back ? router.back() : router.replace({ name: 'app_login' }))
}
