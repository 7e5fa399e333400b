/*
 * Draws a fixed chart of unit types, each entry naming the stronger type, the types it beats and a
 * short note. It takes no props and reads no game state.
 */
import { SectionBox } from '../kit/SectionBox';

interface Counter {
  strong: string;
  /**
   * Left out where no particular type is beaten: the chart then drops the arrow and the note says
   * it all.
   */
  weak?: readonly string[];
  note: string;
}

/**
 * 骑兵 stands here twice, so the list key joins strong and note; that pair must stay unique.
 */
const COUNTERS: readonly Counter[] = [
  { strong: '步兵', weak: ['骑兵'], note: '(长矛克骑)' },
  { strong: '骑兵', weak: ['弓箭'], note: '(快速突袭)' },
  { strong: '弓箭', weak: ['步兵'], note: '(远程压制)' },
  { strong: '火器', weak: ['步兵', '骑兵'], note: '(火力优势)' },
  { strong: '骑兵', weak: ['火器'], note: '(近身突袭)' },
  { strong: '攻城', note: '→ 攻城利器但机动性差' },
];

/** Who beats whom. */
export const CounterChart = () => (
  <SectionBox title="兵种克制关系" icon="Target" aside={<span className="text-warn">落后超过2代的兵种将被淘汰</span>}>
    <ul className="grid grid-cols-2 gap-x-3 gap-y-1 sm:grid-cols-3">
      {COUNTERS.map(({ strong, weak, note }) => (
        <li key={strong + note}>
          <b className="text-gain">{strong}</b>
          {weak && (
            <>
              <span className="text-caption"> → </span>
              <b className="text-loss">{weak.join('/')}</b>
            </>
          )}{' '}
          <span className="whitespace-nowrap text-caption">{note}</span>
        </li>
      ))}
    </ul>
  </SectionBox>
);
