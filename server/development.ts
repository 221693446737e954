/*
 * Starts the server in its test mode on the port given by API_PORT and prints where it answers.
 */
import { startServer } from './start'

const { address } = await startServer(Number(process.env.API_PORT), {
  forTests: true,
  tellDeveloper: console.log,
})
console.log(`The stand-in server answers at ${address}`)
