export const day = 86_400_000

/** "2025-08-03 09:30:00" */
export const timeText = (time: number) => new Date(time).toISOString().slice(0, 19).replace('T', ' ')

/** The same by the clocks in Iran, as devices write their times. */
export const deviceTimeText = (time: number) => timeText(time + 210 * 60_000)

/** Only the day of such a time. */
export const dateText = (time: number) => deviceTimeText(time).slice(0, 10)
