import { it } from 'vitest';
import { game } from '../testing/game';
import { seedDice } from '../testing/dice';
import { simulateTick } from './simulate-tick';
import type { SimulationParams } from './contract';
it('x', () => {
  seedDice();
  const base = game({ epoch: 3 }).getState();
  const run = (people: number, goods: number, price: number, cash: number) => {
    const params = {
      ...base, techsUnlocked: [], officials: [], nations: [], buildings: { furniture_workshop: 10 },
      popStructure: { artisan: 20 * people, worker: 40 * people, unemployed: 0 }, population: 60 * people,
      resources: { silver: 1000, plank: goods, tools: goods, cloth: goods, food: 1000, wood: goods },
      classWealth: { artisan: cash, worker: 1000 , unemployed: 0},
      market: { ...base.market, prices: { ...base.market.prices, furniture: price } , wages: {worker: 1, artisan: 1}},
      tick: 1, previousLegitimacy: 100, 
    } as unknown as SimulationParams;
    const r = simulateTick(params);
    const b = r.buildingFinancialData?.furniture_workshop;
    console.log(JSON.stringify([people, goods, price, cash]), r.jobsAvailable.artisan, r.jobsAvailable.worker, JSON.stringify(b));
  };
  run(1, 1000, 100, 10000);
  run(0.5, 1000, 100, 10000);
  run(1, 3, 100, 10000);
  run(1, 1000, 10, 10000);
  run(1, 1000, 5, 10000);
  run(1, 1000, 100, 100);
  run(1, 1000, 100, 50);
});
