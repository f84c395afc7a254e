import { kodYukle } from '../../common/kodYukle'

/** Few need charts: the phone fetches their code with the first one. */
export const grafikKodu = () => kodYukle(() => import('./grafikCizimi'))
