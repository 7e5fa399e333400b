// Large people, and flat things lit like them.
import { castOutline } from '../stage/card';
import { type Color, channels, expose, mix } from '../stage/color';
import { hull, type Pixel } from '../stage/geometry';
import { mm, type Part, px, type Stage } from '../stage/stage';
import { HATS, POSES, type Pose } from './figure-looks';
import { CLOTHS, HAIRS, SKINS } from './person';
import { frontFace, type Mood, sideFace } from './portrait';

/** Middle and radius: every part of a body is the outline of a few discs. */
type Disc = readonly [number, number, number];

/**
 * Fields of Pose given here overwrite those of the named pose in drawFigure, so a look can take a
 * ready pose and move just one hand or foot. An omitted dress means a tunic; omitted cloth, skin
 * and hair are picked from the shared lists.
 */
export interface FigureLook extends Partial<Pose> {
  pose?: keyof typeof POSES;
  dress?: 'shirt' | 'tunic' | 'coat' | 'robe' | 'gown';
  cloth?: Color;
  legs?: Color;
  skin?: Color;
  hair?: Color;
  hat?: keyof typeof HATS | undefined;
  /**
   * Replaces a hat's own colour, but not on parts the hat marks as 'cloth': those follow the cloak
   * or the dress.
   */
  hatColor?: Color;
  /** 1: dark, 2: white and long. */
  beard?: 0 | 1 | 2;
  cloak?: Color;
  /** How far the wind blows the cloak, in metres. */
  wind?: number;
  apron?: Color;
  belt?: Color;
  /** What the far and the near hand hold (see HOLD), turned by these degrees. */
  far?: string;
  near?: string;
  farTurn?: number;
  nearTurn?: number;
  /** Shows the back of the head. */
  back?: boolean;
  /** Eyes, brows and mouth: for people of 120 pixels and more. `front` turns the face to us. */
  mood?: Mood;
  front?: boolean;
  /** Children have larger heads: 1.3. */
  headSize?: number;
  /** Colour of the shoes: that of the skin for bare feet. */
  boots?: Color;
  /** SVG over the head, its middle at 0 0: a wreath, a mask, a bandage. */
  onHead?: string;
  flip?: 1 | -1;
  s?: number;
  /**
   * Height of the feet in metres, counted upwards. Inside the drawing of a body it is the other
   * way round: y grows downwards and the hip lies at -0.9.
   */
  y?: number;
  bright?: number;
  /** Colour, width and side of the lit edge, where a lamp and not the sun gives it. */
  rim?: Color;
  rimWidth?: number;
  rimSide?: 1 | -1;
  shadow?: boolean;
}

/** A large person, 90 to 200 pixels: `metres` of the scene is 10 to 15. Looks right; `flip: -1` looks left. */
export const figure =
  (x: number, z: number, look: FigureLook = {}): Part =>
  (stage) => {
    // A missing rim stays undefined on purpose, so that standLit falls back to the colour of the
    // scene's own light.
    const { flip = 1, s = 1, y = 0, rimWidth = 0.022, rimSide = sunSide(stage), rim, shadow = true } = look;
    const parts = drawFigure(stage, z, rimSide, look);
    standLit(stage, x, z, parts, { flip, s, y, rimWidth, rimSide, rim, shadow, wide: 0.6 });
  };

interface PropStyle {
  flip?: 1 | -1;
  s?: number;
  y?: number;
  /** Thin things such as chair legs need 0.009, or they turn pale. */
  rimWidth?: number;
  shadow?: boolean;
  wide?: number;
}

/** Any thing drawn upright in metres, lit on its edges like the people: a chair, a dress, a barrel. */
export const prop =
  (x: number, z: number, svg: string, style: PropStyle = {}): Part =>
  (stage) => {
    const { flip = 1, s = 1, y = 0, rimWidth = 0.022, shadow = true, wide = 0.8 } = style;
    standLit(stage, x, z, [svg], { flip, s, y, rimWidth, rimSide: sunSide(stage), rim: undefined, shadow, wide });
  };

/**
 * Light from straight ahead, with x exactly 0, counts as coming from the left.
 */
const sunSide = (stage: Stage): 1 | -1 => (stage.light.from[0] <= 0 ? -1 : 1);

interface Standing {
  flip: 1 | -1;
  s: number;
  y: number;
  rimWidth: number;
  rimSide: 1 | -1;
  rim: Color | undefined;
  shadow: boolean;
  /**
   * Not read by standLit itself; it reaches castOutline with the rest of this object.
   */
  wide: number;
}

function standLit(stage: Stage, x: number, z: number, parts: readonly string[], standing: Standing): void {
  const { flip, s, y, rimWidth, rimSide, rim = rimColor(stage), shadow } = standing;
  const scale = stage.scaleAt(z) * s;
  // The edge is at least 0.9 pixels wide, so distant figures keep a visible one. At 100 pixels to
  // the metre a rimWidth of 0.022 gives 2.2 pixels.
  const filter = edgeLight(stage, Math.max(0.9, scale * rimWidth), rimSide, rim);
  stage.place(z, () => {
    const [left, foot] = stage.see([x, y, z]);
    if (shadow) castOutline(stage, x, z, parts.join(''), standing);
    const place = `translate(${px(left)} ${px(foot)}) scale(${(scale * flip).toFixed(3)} ${scale.toFixed(3)})`;
    // The filter sits on an outer group without a transform, so its offsets are in screen pixels
    // and its lit side is that of the screen. On the inner group they would be multiplied by the
    // scale and mirrored with flip.
    for (const part of parts) stage.put(`<g filter="url(#${filter})"><g transform="${place}">${part}</g></g>`);
  });
}

function rimColor({ hue }: Stage): Color {
  // Tints a warm white, channel by channel, with the lit hue of the scene, so the edges suit its
  // time of day.
  const light = channels('#ffe2b8').map((value, at) => value * hue.lit[at]! * 0.95);
  return mix(expose(light), hue.sun, 0.3);
}

/** Light catches one edge of every part, the other sinks into shade: this alone gives flat shapes their volume. */
function edgeLight(stage: Stage, width: number, side: 1 | -1, color: Color): string {
  // The width enters the name in quarter pixels, so people of nearly equal size share one filter
  // instead of adding their own. Width 2.2 on the right in #ffe2b8 becomes rim9rffe2b8; the first
  // width to claim a name is the one drawn.
  const id = `rim${Math.round(width * 4)}${side > 0 ? 'r' : 'l'}${color.slice(1)}`;
  if (stage.definitions.some((definition) => definition.includes(`id="${id}"`))) return id;
  // Each strip is what remains of the shape after a shifted copy is cut out of it. For width 2 and
  // side 1 the copy moves 2 left and 1.1 down, which leaves a bright strip at the right and top.
  // The blurred copy for the shade moves 5.2 right and 2 up, which darkens the left and bottom.
  const shift = -side * width;
  stage.definitions.push(
    `<filter id="${id}" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB">` +
      `<feOffset in="SourceAlpha" dx="${px(-shift * 2.6)}" dy="${px(-width)}"/><feGaussianBlur stdDeviation="${px(width * 1.1)}" result="inner"/>` +
      `<feComposite in="SourceAlpha" in2="inner" operator="out" result="away"/><feFlood flood-color="${stage.hue.dark}" flood-opacity=".62"/>` +
      `<feComposite in2="away" operator="in" result="shade"/><feOffset in="SourceAlpha" dx="${px(shift)}" dy="${px(width * 0.55)}" result="moved"/>` +
      `<feComposite in="SourceAlpha" in2="moved" operator="out" result="towards"/><feFlood flood-color="${color}" flood-opacity=".85"/>` +
      `<feComposite in2="towards" operator="in" result="edge"/><feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="shade"/><feMergeNode in="edge"/></feMerge></filter>`,
  );
  return id;
}

/**
 * Puts 16 points on each circle and draws the hull around them. The result is convex and cannot
 * bend, which is why a limb needs one shape on each side of its joint.
 */
function shape(discs: readonly Disc[], fill: string): string {
  const rims = discs.flatMap(([x, y, r]) =>
    Array.from({ length: 16 }, (_, step): Pixel => {
      const angle = (step / 16) * 2 * Math.PI;
      return [x + r * Math.cos(angle), y + r * Math.sin(angle)];
    }),
  );
  const corners = hull(rims).map((corner) => corner.map(mm).join(' '));
  return `<path d="M${corners.join('L')}Z" fill="${fill}"/>`;
}

/** Elbow or knee between two ends, for bones of these lengths. */
function joint([ax, ay]: Pixel, [bx, by]: Pixel, upper: number, lower: number, bend: number): Pixel {
  // Keeps the triangle solvable: the distance stays a millimetre short of a straight limb, and two
  // ends in the same place count as 0.01 apart, which avoids a division by zero.
  const reach = Math.min(upper + lower - 0.001, Math.hypot(bx - ax, by - ay)) || 0.01;
  // The law of cosines gives how far along the line between the ends the joint lies; Pythagoras
  // then gives how far it stands out. Bones of 0.3 and 0.29 with ends 0.5 apart give 0.256 along
  // and 0.157 out.
  const along = (upper * upper - lower * lower + reach * reach) / (2 * reach);
  // Ends closer together than the difference of the bones would put a negative number under the
  // root; the joint then stays on the line.
  const out = Math.sqrt(Math.max(0, upper * upper - along * along)) * bend;
  // Divides by the shortened reach, not the true distance. For a hand too far away these exceed 1
  // and the elbow moves out in proportion, so the arm stretches rather than coming apart.
  const [u, v] = [(bx - ax) / reach, (by - ay) / reach];
  // For a limb that hangs down, bend 1 moves the joint towards negative x, behind a person who
  // looks right, as an elbow goes; -1 moves it forward, as a knee goes.
  return [ax + u * along - v * out, ay + v * along + u * out];
}

const toward = (from: Pixel, to: Pixel, share: number): Pixel => [
  from[0] + (to[0] - from[0]) * share,
  from[1] + (to[1] - from[1]) * share,
];
const disc = ([x, y]: Pixel, r: number): Disc => [x, y, r];

/** The parts of a body from the far arm to the near one; each gets an edge of light of its own. */
function drawFigure(stage: Stage, z: number, side: 1 | -1, look: FigureLook): string[] {
  const { pick, hue } = stage;
  // A key that is present but undefined still overwrites the pose. Hip, lean and nod have defaults
  // below, but feet and hands have none, so leave those out rather than passing undefined.
  const pose: Pose = { ...POSES[look.pose ?? 'stand'], ...look };
  const { hip = [0, -0.9], lean = 0, nod = 0, feet, hands } = pose;
  const { dress = 'tunic', cloth = pick(CLOTHS), legs = '#4a3527', skin = pick(SKINS), hair = pick(HAIRS) } = look;
  const { cloak, apron, flip = 1, bright = 1, wind = 0 } = look;

  // A fill that runs from light to dark across a shape. The share dims it further, as for the
  // sleeve of the far arm.
  const tone = (color: Color, share = 1): string => {
    const lit = stage.shade(color, [side * 0.8, 0.3, -0.5], z, bright * share);
    const dark = stage.shade(color, [-side * 0.3, 0.1, -0.9], z, bright * share * 0.9);
    // The fill is laid out before the figure is mirrored, so flip must enter the choice. With
    // light from the left and flip -1 the product is 1 and the lit end goes to the figure's own
    // right, which the mirror brings back to the left of the screen.
    return stage.acrossShape(
      side * flip < 0
        ? [
            [0, lit],
            [0.38, lit],
            [0.58, dark],
            [1, dark],
          ]
        : [
            [0, dark],
            [0.42, dark],
            [0.62, lit],
            [1, lit],
          ],
    );
  };
  const clothFill = tone(cloth);
  const skinFill = tone(skin);
  const isLong = dress === 'robe' || dress === 'gown';
  // Under a robe or gown the legs take its cloth, so a leg that shows past the hem looks like part
  // of the dress.
  const legFill = isLong ? clothFill : tone(legs);
  const boots = stage.shade(look.boots ?? '#33221a', [0, 0.2, -0.9], z, bright);

  const [hipX, hipY] = hip;
  // Degrees to radians; a positive lean tips the back forward. With the hip at 0 -0.9 and a lean
  // of 10, the point half a metre up the back lies at 0.087 -1.392.
  const angle = (lean * Math.PI) / 180;
  /** A point of the back, which leans. */
  const back = (u: number, v: number): Pixel => [
    mm(hipX + u * Math.cos(angle) - v * Math.sin(angle)),
    mm(hipY + u * Math.sin(angle) + v * Math.cos(angle)),
  ];

  const arm = (shoulder: Pixel, hand: Pixel, held: string | undefined, turn: number, sleeve: string): string => {
    const elbow = joint(shoulder, hand, 0.3, 0.29, 1);
    // Drawn before the hand, so the fingers cover it. The held drawing must have its grip at 0 0,
    // for it is moved to the hand and turned around that point.
    const thing = held ? `<g transform="translate(${hand.join(' ')}) rotate(${turn})">${held}</g>` : '';
    // The lower sleeve ends about a third of the way from hand to elbow, which leaves the wrist
    // bare.
    return (
      thing +
      shape([disc(hand, 0.066), disc(toward(hand, elbow, 0.2), 0.05)], skinFill) +
      shape([disc(shoulder, 0.088), disc(elbow, 0.078)], sleeve) +
      shape([disc(elbow, 0.078), disc(toward(hand, elbow, 0.32), 0.066)], sleeve)
    );
  };
  const [farFoot, nearFoot] = feet;
  // Thigh and shin add up to 0.91, so a foot straight below a hip at -0.9 gives an almost straight
  // leg.
  const farKnee = joint([hipX + 0.06, hipY], farFoot, 0.45, 0.46, -1);
  const nearKnee = joint([hipX - 0.06, hipY], nearFoot, 0.45, 0.46, pose.spread ? 1 : -1);
  // The shin stops 0.08 above the sole to leave room for the shoe, whose toe points to positive x,
  // the way the figure looks.
  const leg = (from: Pixel, knee: Pixel, [x, y]: Pixel): string =>
    shape([disc(from, 0.115), disc(knee, 0.088)], legFill) +
    shape([disc(knee, 0.088), [x, y - 0.08, 0.062]], legFill) +
    `<path d="M${x - 0.075} ${y}V${y - 0.12}H${x + 0.06}Q${x + 0.2} ${y - 0.06} ${x + 0.19} ${y}Z" fill="${boots}"/>`;

  // The lower of the two feet, since y grows downwards; the hems of gown and cloak are measured
  // from it.
  const low = Math.max(farFoot[1], nearFoot[1]);
  // The discs hang on the hip, knees and feet found above, so a skirt follows the pose, and its
  // hull closes the gap between the legs. A shirt has no discs, and its empty list means no skirt
  // further down.
  const skirts: Record<NonNullable<FigureLook['dress']>, Disc[]> = {
    shirt: [],
    tunic: [
      [hipX, hipY - 0.02, 0.175],
      [hipX + (farKnee[0] - hipX) * 0.62 + 0.03, hipY + (farKnee[1] - hipY) * 0.62, 0.14],
      [hipX + (nearKnee[0] - hipX) * 0.62 - 0.03, hipY + (nearKnee[1] - hipY) * 0.62, 0.14],
    ],
    coat: [
      [hipX, hipY - 0.02, 0.17],
      [farKnee[0] + 0.02, farKnee[1], 0.12],
      [nearKnee[0] - 0.1, nearKnee[1] + 0.02, 0.13],
    ],
    robe: [
      [hipX, hipY - 0.04, 0.17],
      disc(farKnee, 0.13),
      disc(nearKnee, 0.13),
      [farFoot[0] + 0.06, farFoot[1] - 0.09, 0.09],
      [nearFoot[0] - 0.08, nearFoot[1] - 0.08, 0.08],
    ],
    gown: [
      [hipX, hipY - 0.06, 0.15],
      [farFoot[0] + 0.18, low - 0.05, 0.05],
      [nearFoot[0] - 0.2, low - 0.05, 0.05],
    ],
  };
  const skirt = skirts[dress];
  const crease = (d: string, width: number, opacity: number): string =>
    `<path d="${d}" stroke="${hue.dark}" stroke-width="${width}" opacity="${opacity}" stroke-linecap="round"/>`;
  // Creases run from the hip almost to the feet, too long for a tunic and out of place when
  // kneeling.
  const folds =
    skirt.length > 0 && dress !== 'tunic' && !pose.kneels
      ? crease(
          `M${hipX - 0.03} ${hipY + 0.1}L${(hipX + nearFoot[0]) / 2 - 0.05} ${low - 0.08}M${hipX + 0.07} ${hipY + 0.14}L${(hipX + farFoot[0]) / 2 + 0.06} ${low - 0.08}`,
          0.022,
          0.4,
        )
      : '';
  const belt = cloak
    ? ''
    : `<path d="M${back(-0.17, -0.1).join(' ')}L${back(0.17, -0.1).join(' ')}" stroke="${look.belt ?? '#3a2418'}" stroke-width=".05"/>`;
  const bib = apron
    ? shape(
        [
          disc(back(0.08, -0.3), 0.07),
          [hipX + 0.1, hipY, 0.1],
          [hipX + 0.14, hipY + 0.4, 0.09],
          [hipX + 0.02, hipY + 0.42, 0.07],
        ],
        tone(apron),
      )
    : '';
  const torso = shape(
    [disc(back(0.14, -0.48), 0.09), disc(back(-0.14, -0.48), 0.09), disc(back(0, -0.08), 0.17)],
    clothFill,
  );
  // The hem never drops below the ground, even if a foot does. Wind pulls its rear corner back and
  // lifts it by half as much: 0.4 moves it 0.4 back and 0.2 up.
  const mantle = cloak
    ? shape(
        [
          disc(back(0.1, -0.5), 0.1),
          disc(back(-0.14, -0.5), 0.12),
          [hipX - 0.26 - wind, Math.min(low, 0) - 0.1 - wind * 0.5, 0.06],
          [hipX + 0.06, Math.min(low, 0) - 0.12, 0.06],
        ],
        tone(cloak),
      ) +
      crease(
        `M${back(-0.1, -0.3).join(' ')}L${hipX - 0.14 - wind * 0.7} ${low - 0.1}M${back(0, -0.3).join(' ')}L${hipX - 0.02 - wind * 0.3} ${low - 0.12}`,
        0.025,
        0.45,
      )
    : '';

  const hat = look.hat && HATS[look.hat];
  // Parts marked 'cloth' match the cloak, or the dress where there is none.
  const hatFill = (own: Color | 'cloth'): string => tone(own === 'cloth' ? (cloak ?? cloth) : (look.hatColor ?? own));
  // The head follows less than half of the lean, so a stooping person still looks ahead: lean 20
  // and nod 5 turn it by 13 degrees.
  const turn = nod + lean * 0.4;
  // The head sits 0.74 up the leaning back and is drawn around its own middle, so headSize
  // enlarges it in place. A white beard whitens the hair too.
  const head =
    `<g transform="translate(${back(0.015, -0.74).join(' ')}) rotate(${mm(turn)}) scale(${mm(1.06 * (look.headSize ?? 1))})">` +
    `${drawHead(look, skinFill, tone(look.beard === 2 ? '#d8d4cc' : hair))}${hat ? hat(hatFill) : ''}${look.onHead ?? ''}</g>`;

  const [farHand, nearHand] = hands;
  // Painted from far to near, so the order decides what covers what: the cloak hides the back of
  // the body, and the near arm lies over cloak and head. Skirt, torso, folds, belt and bib are one
  // string and share one edge of light; apart, a bright seam would cross the waist. Empty parts
  // are dropped, as each one left would cost a filtered group.
  return [
    leg([hipX + 0.06, hipY], farKnee, farFoot),
    arm(back(0.15, -0.5), farHand, look.far, look.farTurn ?? 0, tone(cloth, 0.85)),
    leg([hipX - 0.06, hipY], nearKnee, nearFoot),
    (skirt.length > 0 ? shape(skirt, clothFill) : '') + torso + folds + belt + bib,
    mantle,
    head,
    arm(back(-0.15, -0.5), nearHand, look.near, look.nearTurn ?? 0, clothFill),
  ].filter(Boolean);
}

/**
 * The front view wins over the back view, and the back ignores beard and mood. From the side a
 * face is drawn just when a mood is given, while the front falls back to 'calm'.
 */
function drawHead({ back, beard = 0, mood, front }: FigureLook, skin: string, hair: string): string {
  if (front) return frontFace(mood ?? 'calm', skin, hair, beard);
  if (back) return `<path d="M-.06 .05H.06V.24H-.06Z" fill="${skin}"/><circle r=".145" fill="${hair}"/>`;
  const chin = beard === 2 ? '.36' : '.24';
  return (
    `<path d="M-.125 .01A.135 .14 0 0 1 .11 -.075L.152 .018L.12 .036L.112 .1Q.06 .15 .03 .14L.03 .24H-.1Z" fill="${skin}"/>` +
    (beard ? `<path d="M-.04 .06L.11 .05Q.14 .18 .04 ${chin}Q-.06 .2 -.04 .06Z" fill="${hair}"/>` : '') +
    `<path d="M.1 -.1A.145 .15 0 0 0 -.148 0Q-.15 .1 -.09 .13L-.05 .02Q-.02 -.05 .1 -.07Z" fill="${hair}"/>` +
    (mood ? sideFace(mood) : '')
  );
}

interface Crowd extends FigureLook {
  /** From left to right, from near to far, in metres. */
  x: readonly [number, number];
  z: readonly [number, number];
  rows?: number;
  /** Metres between two of them. Crowds cost bytes. */
  gap?: number;
  poses?: readonly (keyof typeof POSES)[];
  /**
   * An undefined entry stands for a bare head, and repeating it makes bare heads more frequent.
   */
  hats?: readonly FigureLook['hat'][];
  /** Every second one holds one of these. */
  held?: readonly string[];
  cloths?: readonly Color[];
}

/** Rows of people, the far ones darker; no two neighbours in one colour. Put a few single figures before it. */
export const crowd =
  ({
    x: [left, right],
    z: [near, far],
    rows = 3,
    gap = 0.62,
    poses = ['stand', 'stand', 'fist', 'cheer'],
    hats = [undefined, 'cap', 'scarf', 'hood', 'brim'],
    held = [],
    cloths = CLOTHS,
    ...look
  }: Crowd): Part =>
  (stage) => {
    const { range, dice, pick } = stage;
    // Kept across rows as well, so the first of a row also differs from the last of the row
    // before.
    let last: Color | undefined;
    for (let row = rows - 1; row >= 0; row--) {
      // Three rows from 2 to 6 stand at 6, 4 and 2. A single row would divide by zero without the
      // lower bound of 1, and stands at the near end.
      const z = near + ((far - near) * row) / Math.max(1, rows - 1);
      // Odd rows start half a gap further right, so people show between those in front. Steps vary
      // from 0.53 to 0.74 metres at the usual gap.
      for (let x = left + (row % 2) * gap * 0.5; x < right; x += gap * range(0.85, 1.2)) {
        // Needs at least two different colours, or nothing is left to pick from after the first
        // person.
        const cloth = pick(cloths.filter((color) => color !== last));
        last = cloth;
        const hat = pick(hats);
        const thing = held.length > 0 && dice() < 0.5 ? { far: pick(held) } : {};
        // The shared look is spread last, so it overrides what was rolled for each person: a cloth
        // there dresses everyone alike, and a bright there replaces the darkening by row, which is
        // otherwise 0.8 for the third.
        figure(x, z + range(-0.1, 0.1), {
          pose: pick(poses),
          cloth,
          hat,
          s: range(0.94, 1.08),
          dress: hat === 'scarf' ? 'gown' : pick(['tunic', 'coat', 'shirt']),
          bright: 1 - row * 0.1,
          flip: dice() < 0.85 ? 1 : -1,
          ...thing,
          ...look,
        })(stage);
      }
    }
  };
