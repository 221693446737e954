import { cellNumber, type Cell } from './cells'

/** Whether a source can lie there: in or around the country. 0, 0 stands for "not known". */
export function isValidSourceCoordinate(latitude: Cell, longitude: Cell) {
  const [north, east] = [cellNumber(latitude), cellNumber(longitude)]
  return north >= 24 && north <= 44 && east >= 42 && east <= 64
}
