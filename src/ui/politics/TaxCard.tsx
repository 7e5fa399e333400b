import type { ReactNode } from 'react';
import { Card } from '../kit/Card';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';

const BORDERS = { subsidy: 'border-gain/45!', tax: 'border-yellow-400/20!', none: '' } as const;

interface TaxCardProps {
  icon: ReactNode;
  name: string;
  /** How many people or buildings there are, or a mark. */
  aside?: ReactNode;
  mode?: keyof typeof BORDERS;
  /** There is nothing to tax for now. */
  isIdle: boolean;
  /** The tax in words, and its field. */
  value?: ReactNode;
  field?: ReactNode;
  children?: ReactNode;
}

/** Whatever is taxed, with its tax. */
export function TaxCard({ icon, name, aside, mode = 'none', isIdle, value, field, children }: TaxCardProps) {
  return (
    <Card variant="flat" padding="none" className={classNames('p-2.5', BORDERS[mode], isIdle && 'opacity-60')}>
      <div className="flex items-center gap-2.5">
        {icon}
        <div className="min-w-0 flex-1">
          <h5 className="flex items-baseline gap-1.5 text-sm font-semibold text-parchment">
            <span className="truncate">{name}</span>
            <span className="shrink-0 text-2xs font-normal text-caption">{aside}</span>
          </h5>
          {value}
        </div>
        {field}
      </div>
      {children}
    </Card>
  );
}

interface TaxValueProps {
  /** Money that the state takes, or gives. */
  way: 'up' | 'down' | null;
  children: ReactNode;
}

export const TaxValue = ({ way, children }: TaxValueProps) => (
  <p
    className={classNames(
      'flex items-center gap-1 text-xs whitespace-nowrap',
      way === 'down' ? 'text-gain' : way === 'up' ? 'text-parchment-dim' : 'text-caption',
    )}
  >
    {way && <Icon name={way === 'down' ? 'TrendingDown' : 'TrendingUp'} size={13} className="shrink-0" />}
    {children}
  </p>
);
