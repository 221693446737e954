const rate = 22_050

/** A drop that falls into water: a short tone that rises while it fades. `notes` are [start in s, pitch in Hz]. */
function drops(...notes) {
  const length = Math.ceil((Math.max(...notes.map(([start]) => start)) + 0.35) * rate)
  const samples = new Int16Array(length)
  for (const [start, pitch] of notes) {
    let phase = 0
    for (let i = Math.floor(start * rate); i < length; i++) {
      const time = i / rate - start
      phase += (2 * Math.PI * pitch * (1 + 2 * time)) / rate
      samples[i] += 14_000 * Math.min(1, time * 400) * Math.exp(-16 * time) * Math.sin(phase)
    }
  }
  return wave(samples)
}

/** One channel of 16-bit samples as a WAV file. */
function wave(samples) {
  const header = Buffer.alloc(44)
  header.write('RIFF')
  header.writeUInt32LE(36 + samples.byteLength, 4)
  header.write('WAVEfmt ', 8)
  header.writeUInt32LE(16, 16)
  header.writeUInt16LE(1, 20)
  header.writeUInt16LE(1, 22)
  header.writeUInt32LE(rate, 24)
  header.writeUInt32LE(rate * 2, 28)
  header.writeUInt16LE(2, 32)
  header.writeUInt16LE(16, 34)
  header.write('data', 36)
  header.writeUInt32LE(samples.byteLength, 40)
  return Buffer.concat([header, Buffer.from(samples.buffer)])
}

/** What makes the message sound at each address. */
export const sounds = {
  '/sound/m1.wav': () => drops([0, 660], [0.12, 880]),
  '/sound/m2.wav': () => drops([0, 880], [0.1, 660], [0.2, 990]),
  '/sound/m3.wav': () => drops([0, 520]),
}
