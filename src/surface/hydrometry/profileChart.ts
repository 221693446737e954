import uPlot from 'uplot'
import 'uplot/dist/uPlot.min.css'
import { roundText } from '@/core/values/numbers'
import type { Gauging } from './gauging'

type Profile = Gauging['profile']

const height = 320

/** Distances, the bed, and the surface of the water above it. */
const dataOf = (profile: Profile): uPlot.AlignedData => [
  profile.map(([distance]) => distance),
  profile.map(([, depth]) => depth),
  profile.map(() => 0),
]

/**
 * The chart of a river's cross-section, with the start of the gauging on the left. `pointed` hears of the point that is
 * nearest to the pointer, and how far from the left it is drawn.
 */
export function createProfileChart(
  box: HTMLElement,
  profile: Profile,
  pointed: (point: Profile[number] | undefined, left: number) => void,
) {
  let shown = profile
  const style = getComputedStyle(box)
  const colour = (name: string) => () => style.getPropertyValue(name).trim()
  const axis: uPlot.Axis = {
    stroke: colour('--text-soft'),
    font: `13px ${style.fontFamily}`,
    grid: { stroke: colour('--line'), width: 1 },
    ticks: { show: false },
    values: (_, marks) => marks.map(mark => roundText(mark)),
    size: 32,
  }
  const chart = new uPlot(
    {
      width: box.clientWidth,
      height,
      legend: { show: false },
      cursor: { y: false, drag: { x: false, y: false } },
      scales: {
        x: { time: false },
        y: { dir: -1, range: (_, __, deepest) => [0, deepest * 1.1 || 1] },
      },
      axes: [axis, { ...axis, size: 44 }],
      series: [
        {},
        {
          stroke: colour('--red-line'),
          width: 2,
          fill: () => `${colour('--p40')()}66`,
          fillTo: 0,
          points: { show: false },
        },
        { stroke: colour('--p50'), width: 1, points: { show: false } },
      ],
      hooks: {
        setCursor: [
          chart => {
            const point = (chart.cursor.left ?? -1) < 0 ? undefined : shown[chart.cursor.idx ?? -1]
            pointed(point, point ? chart.over.offsetLeft + chart.valToPos(point[0], 'x') : 0)
          },
        ],
      },
    },
    dataOf(profile),
    box,
  )
  return {
    show(profile: Profile) {
      shown = profile
      chart.setData(dataOf(profile))
    },
    fit: () => chart.setSize({ width: box.clientWidth, height }),
    destroy: () => chart.destroy(),
  }
}
