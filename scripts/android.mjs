/*
 * Builds the web app and puts it into an Android project. The first run creates the project and
 * adds permissions, links, sound and icons; later runs only sync the new build into it. The build
 * comes first because the icons and the sound are taken from dist/.
 */
import { spawnSync } from 'node:child_process'
import { copyFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { setUp } from './setup.mjs'

/** Capacitor's command needs a newer Node than the project; npm brings both for this one call. */
const shell = ['-p', 'node@22', '-p', '@capacitor/cli@8.6.3', 'cap']
const manifest = 'android/app/src/main/AndroidManifest.xml'

function run(command, parameters) {
  const { status } = spawnSync(command, parameters, { stdio: 'inherit' })
  // The status is null if the command couldn't start or was killed, so that ends the script too.
  if (status !== 0) process.exit(1)
}

/** What the app asks of the phone, and the links that it opens. */
function describeApp() {
  if (existsSync('.env')) process.loadEnvFile('.env')
  // A variable that is already set wins over .env, and the default applies only if neither names a
  // host.
  const { VITE_WEB_HOST: host = 'app.vesk.example' } = process.env
  const permissions = ['CAMERA', 'ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION', 'VIBRATE']
  const links = ['https', 'vesk'].map(
    scheme => `
            <intent-filter>
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="${scheme}" android:host="${host}" />
            </intent-filter>`,
  )
  const asked = permissions.map(name => `    <uses-permission android:name="android.permission.${name}" />\n`)
  // Without the g flag only the first filter matches, so the links land right behind it. A second
  // run would add them again, hence only a new project comes here.
  const text = readFileSync(manifest, 'utf8')
    .replace(/(<\/intent-filter>)/, `$1${links.join('')}`)
    .replace('</manifest>', `${asked.join('')}</manifest>`)
  writeFileSync(manifest, text)
}

/** The launcher's icons for each density of screen. */
async function drawIcons() {
  const { default: sharp } = await import('sharp')
  const densities = { mdpi: 1, hdpi: 1.5, xhdpi: 2, xxhdpi: 3, xxxhdpi: 4 }
  const icons = {
    ic_launcher: ['icon-512', 48],
    ic_launcher_round: ['icon-512', 48],
    ic_launcher_foreground: ['maskable-512', 108],
  }
  // Sizes are for mdpi, times the scale: 48 becomes 72 pixels at hdpi, and 108 becomes 432 at
  // xxxhdpi.
  for (const [density, scale] of Object.entries(densities))
    for (const [name, [picture, size]] of Object.entries(icons))
      await sharp(`dist/icons/${picture}.png`)
        .resize(size * scale)
        .toFile(`android/app/src/main/res/mipmap-${density}/${name}.png`)
}

/** The system itself plays the sound of a message, from the package. */
function addSound() {
  const folder = 'android/app/src/main/res/raw'
  mkdirSync(folder, { recursive: true })
  copyFileSync('dist/sound/m1.wav', `${folder}/m1.wav`)
}

setUp()
run('npm', ['run', '--silent', 'build'])
// The manifest shows that the project exists.
if (existsSync(manifest)) {
  run('npx', ['--yes', ...shell, 'sync', 'android'])
} else {
  run('npx', ['--yes', ...shell, 'add', 'android'])
  describeApp()
  addSound()
  await drawIcons()
}
console.log('\nThe Android project is in android/. Build it there with "./gradlew assembleDebug".')
