// What a tall window shows above and below a fight: the field lies on an island, before the wall of a garden. What
// matters lies near the field, where every window shows it, and all is dark, for the eye belongs in the fight.
import { darker, mix } from '../lib/colours.js';
import { draw, fade, halo, place, solid, stroke } from '../lib/paint.js';
import { random } from '../lib/random.js';
import { curve, ellipse, polygon, range, roundRect } from '../lib/shapes.js';
import { bush, cloud, pine, rock, tree } from './nature.js';
import { mapIsland } from './scenes.js';
import { starrySky } from './valley.js';
import { worldBuildings } from './world-buildings.js';

const night = '#1d1543';
const iron = '#2b1d4a';

const wash = (w, h, stops, style) => `<rect width="${w}" height="${h}" fill="${fade(stops, style)}"/>`;

/** Things are painted as by day; then comes the night, deepest along the sides, and at last the lights. */
const nightfall = (w, h, depths, at) =>
  wash(w, h, depths.map(depth => [night, depth]), { at })
  + wash(w, h, [0.55, 0, 0, 0.55].map(depth => [night, depth]), { at: [0, 0.22, 0.78, 1], sideways: true });

/** `cord` is the length of what it hangs by. */
const lantern = (x, y, size, { tone = '#ffe3a0', cord = size } = {}) =>
  halo(x, y, size * 4.6, '#ffc070', 0.42)
  + (cord ? stroke(`M${x} ${y - size - cord}v${cord}`, iron, 2) : '')
  + draw(ellipse(x, y, size * 0.88, size), { fill: tone, stroke: iron, width: 2.4 })
  + draw(ellipse(x - size * 0.2, y - size * 0.1, size * 0.34, size * 0.56), { fill: '#fffbe6', alpha: 0.75 })
  + [-1.13, 0.83].map(end =>
    draw(roundRect(x - size * 0.42, y + end * size, size * 0.84, size * 0.3, 1.5), { fill: iron })
  ).join('');

// ---- above: the valley has lit its lanterns

const farWorld = world =>
  mapIsland([0, 0], world) + place(worldBuildings[world](130, 130), { x: -45, y: -88, scale: 0.7 });

function gardenWall(next, w, h) {
  const stone = (x, y, width, height, tone) => {
    const uneven = () => y + next() * 4;
    return solid(
      polygon([[x + 1.5, uneven()], [x + width / 2, uneven() - 2], [x + width - 1.5, uneven()],
        [x + width - 1.5, y + height], [x + 1.5, y + height]]),
      mix(tone, '#b98aa8', next() * 0.45),
      { box: [x, y, width, height], depth: 0.4, shade: darker(tone, 0.55) },
    );
  };
  const course = (y, height, longest, tone) => {
    let stones = '';
    for (let x = -30 * next(), width; x < w; x += width) {
      width = longest * (0.5 + next() * 0.5);
      stones += stone(x, y, width, height, tone);
    }
    return stones;
  };
  return draw(`M0 ${h - 40}H${w}V${h}H0z`, { fill: '#2a1f4e' }) + course(h - 17, 17, 54, '#7c6cab')
    + course(h - 33, 16, 62, '#8877b4') + course(h - 45, 12, 96, '#a594cc');
}

const post = (x, foot) =>
  solid(roundRect(x - 15, foot - 62, 30, 66, 5), '#9a88c4', { box: [x - 15, foot - 62, 30, 66], depth: 0.4 })
  + solid(roundRect(x - 20, foot - 68, 40, 10, 4), '#b4a4d8', { box: [x - 20, foot - 68, 40, 10], depth: 0.3 });

/** It hangs over the wall, leaf by leaf. */
const vine = (next, x, y, leaves) =>
  range(0, leaves - 1).map(i =>
    place(draw('M0 0Q7 -7 15 0Q7 7 0 0z', { fill: i % 3 ? '#5fae7a' : '#86c884' }), {
      x: x + Math.sin(i * 0.7) * 3,
      y: y + i * 3.6,
      turn: 90 + (i % 2 ? -1 : 1) * (35 + next() * 30),
      scale: 1 - i * 0.03,
    })
  ).join('');

// Worlds of the story, far away: which, x, height above the field, scale.
const farWorlds = [[0, 238, 164, 0.5], [7, 430, 199, 0.36]];

const valleyBeyond = (w, h, up) =>
  starrySky(w, h) + wash(w, h, [['#a05f92', 0], '#a05f92', '#f09a88'], { at: [0.4, 0.74, 0.86] })
  + cloud(150, up(130), 0.8, '#d894b0', 0.3) + cloud(450, up(150), 0.7, '#b880b8', 0.3)
  + farWorlds.map(([world, x, height, scale]) => place(farWorld(world), { x, y: up(height), scale })).join('')
  + draw(
    curve([[-40, up(70)], [80, up(96)], [190, up(70)], [330, up(86)], [470, up(66)], [580, up(96)], [680, up(74)],
      [680, h], [-40, h]], { tension: 0.14 }),
    { fill: fade(['#8a5a9c', '#4a3478']) },
  )
  + [[176, 66, 0.66], [210, 62, 0.5], [330, 72, 0.4], [436, 60, 0.5], [468, 62, 0.68]]
    .map(([x, height, scale]) => pine(x, up(height), scale, '#6a4a94')).join('');

export const eveningGarden = (w, h) => {
  const next = random(3);
  const up = height => h - height;
  const posts = [112, 528];
  const cord = share => [38 + share * 570, up(178 - 8 * share) + 95 * (1 - (2 * share - 1) ** 2)];
  return valleyBeyond(w, h, up)
    + stroke(curve(range(0, 20).map(i => cord(i / 20)), { open: true }), iron, 2.4)
    + [[20, 1.7, '#57a06c'], [92, 1.1, '#4f9a78'], [628, 1.6, '#4f9a78'], [556, 1.05, '#57a06c']]
      .map(([x, scale, tone]) => tree(x, up(32), scale, tone)).join('')
    + [[150, 46, 28], [182, 40, 18], [244, 40, 24], [276, 44, 30], [352, 38, 20], [386, 42, 26], [452, 40, 22],
      [486, 46, 29]].map(([x, height, size], i) => bush(x, up(height), size, i % 3 ? '#4f9a72' : '#5f9a8c')).join('')
    + posts.map(x => post(x, up(40))).join('') + gardenWall(next, w, h)
    + [[48, 8], [64, 10], [300, 7], [578, 9], [592, 6]].map(([x, leaves]) => vine(next, x, up(46), leaves)).join('')
    + nightfall(w, h, [0.1, 0.44, 0.58, 0.7], [0, 0.5, 0.85, 1])
    + farWorlds.map(([, x, height, scale]) => halo(x, up(height) - 30 * scale, 60 * scale, '#ffc070', 0.7)).join('')
    + [0.225, 0.34, 0.45, 0.565, 0.675, 0.785].map((share, i) => {
      const [x, y] = cord(share);
      return lantern(x, y + 18, 9 + i % 2 * 1.5, { tone: ['#ffe3a0', '#ffb99a', '#ffd98c'][i % 3] });
    }).join('')
    + posts.map(x => lantern(x, up(121), 13, { cord: 0 })).join('')
    + place(wash(w, 14, [['ink', 0], ['ink', 0.9]]), { y: h - 14 });
};

// ---- below: the island hangs over a sea of clouds

const underside = curve([[-60, -40], [700, -40], [694, 40], [640, 66], [590, 70], [548, 98], [486, 106], [444, 138],
  [392, 148], [356, 180], [318, 184], [284, 156], [226, 142], [186, 108], [118, 98], [72, 70], [10, 64], [-50, 36]],
{ tension: 0.15 });

const earth = w =>
  solid(underside, '#9a78b4', {
    box: [0, -20, w, 230],
    depth: 1.1,
    shade: '#54408c',
    details: [[36, 9], [66, 12], [98, 9], [132, 11], [160, 8]].map(([y, size], i) =>
      stroke(`M-20 ${y}q90 ${size + 8} 180 ${size}t160 -6t170 10t190 -8`, i % 2 ? '#ffe0f4' : '#33246a', size, {
        alpha: 0.14,
      })
    ).join('') + stroke(underside, '#ffb8a8', 5, { alpha: 0.4 }),
  });

/** The edge of the meadow hangs over the earth. */
function turf(next, w) {
  let edge = `M${w + 30} -20V10`;
  for (let x = w + 30, width; x > -30; x -= width) {
    width = 26 + next() * 30;
    edge += `q${-width / 2} ${22 + next() * 24} ${-width} 0`;
  }
  return solid(edge + 'V-20z', '#6fbf7f', { box: [0, -10, 1, 50], depth: 0.4, shade: '#2f7a74' });
}

/** Thick where it begins, and thin where it ends. */
function root(width, points) {
  const last = points.length - 1;
  const side = sign =>
    points.map(([x, y], i) => {
      const [from, to] = [points[Math.max(0, i - 1)], points[Math.min(last, i + 1)]];
      const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
      const reach = sign * (width / 2 * (1 - i / last) ** 0.8 + 0.7) / Math.hypot(dx, dy);
      return [x - dy * reach, y + dx * reach];
    });
  const [x, y] = points[0];
  return solid(curve([...side(1), ...side(-1).reverse()]), '#c99484', { box: [x - 40, y, 80, 160], depth: 0.3,
    shade: '#7a5068' });
}

/** They let themselves down on threads: where to, and how large they are. */
const glowWorms = [[34, 106, 2.2], [92, 158, 2.6], [150, 132, 1.9], [214, 178, 2.4], [262, 204, 1.9], [402, 190, 2.2],
  [456, 166, 2.6], [520, 136, 1.9], [566, 172, 2.3], [618, 112, 2.1]];

export const islandRoots = (w, h) => {
  const next = random(8);
  return wash(w, h, ['#54398c', '#8a54a0', '#dc84a8', '#b070b0', '#5a3f8c'], { at: [0, 0.3, 0.6, 0.78, 1] })
    + [[70, 226, 0.8, '#ffbcc4'], [490, 222, 0.75, '#f4b0cc'], [260, 288, 1.1, '#d8a0c8'], [610, 280, 1, '#e0a8c0']]
      .map(([x, y, scale, tone]) => cloud(x, y, scale, tone, 0.5)).join('')
    + glowWorms.map(([x, y]) => stroke(`M${x} 20V${y}`, '#ffe8d8', 1, { alpha: 0.6 })).join('')
    + root(12, [[236, 90], [246, 130], [238, 156], [248, 186]])
    + root(10, [[500, 70], [490, 104], [500, 128], [494, 150]])
    + earth(w)
    + [[40, 44, 13], [168, 70, 16], [192, 78, 9], [278, 62, 21], [308, 74, 12], [346, 140, 14], [492, 58, 17],
      [466, 68, 10], [572, 42, 11], [226, 122, 9]].map(([x, y, size]) => rock(x, y, size, '#b9a6d0')).join('')
    + root(20, [[112, 0], [118, 34], [108, 62], [116, 90], [110, 124]])
    + root(14, [[394, 26], [416, 62], [422, 90], [438, 112]])
    + root(24, [[392, 0], [404, 36], [394, 74], [406, 112], [398, 160]])
    + root(15, [[610, 0], [602, 30], [612, 56], [606, 88]])
    + turf(next, w) + nightfall(w, h, [0.6, 0.56, 0.56, 0.72], [0, 0.25, 0.7, 1])
    + glowWorms.map(([x, y, size]) =>
      halo(x, y, size * 7, '#d0f08a', 0.5) + draw(ellipse(x, y, size * 0.85, size * 1.2), { fill: '#f4ffc0' })
    ).join('')
    + lantern(333, 208, 10, { cord: 16 }) + wash(w, 16, [['ink', 0.85], ['ink', 0]]);
};
