"""The chapters on the world map: hills with a landmark, made of what stands in their arenas, and the road over them.

The road enters below and leaves above at the middle, so that it runs on in the next chapter. The game mirrors every
other one.
"""
import json
import math
import random

from pictures import ink
from pictures.floors import GRASS, SAND, SPOT, STONE, put
from pictures.landscapes import BANNER, hex_of, horizon, kinds_of, stand
from sources import HANDMADE, read_text
from tables.book import entries
from tables.campaign import CHAPTERS

WIDTH, HEIGHT = 540, 290  # the foot of a hill lies behind the next one
LIGHT = "#ffe9b0"
HILL = "M-4 78C70 42 130 68 200 56C230 51 310 51 340 56C410 64 470 88 544 62"
STOP = 164, 150  # where the player halts
BENDS = [((270, HEIGHT), (270, 280), (270, 260), (270, 250)), ((270, 250), (270, 205), (164, 206), STOP),
         (STOP, (164, 98), (270, 104), (270, 53))]
LANDMARKS = {"Wall": "Gate", "Reeds": "DeadTree", "Cloud": "Portal"}  # what stands there in place of something too plain


def along_the_road(steps):
    for bend in BENDS:
        for step in range(steps):
            t = step / steps
            shares = (1 - t) ** 3, 3 * t * (1 - t) ** 2, 3 * t * t * (1 - t), t ** 3
            yield tuple(sum(share * point[axis] for share, point in zip(shares, bend)) for axis in (0, 1))


def road(colour, width):
    path = "".join(f"C{b[0]} {b[1]} {c[0]} {c[1]} {d[0]} {d[1]}" for _, b, c, d in BENDS)
    return f'<path d="M270 {HEIGHT}{path}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="butt"/>'


def stones(draw, colour):
    for x, y in along_the_road(9):
        x, y, size = x + draw.uniform(-12, 12), y + draw.uniform(-2, 2), draw.uniform(1.2, 2.4)
        if y > 62:
            yield put(STONE, x, y + size, size, ink.mix(colour, ink.INK, 0.3)) + put(STONE, x, y, size, ink.mix(colour, "#ffffff", 0.4))


def growth(draw, ground, marks):
    """Grass or ripples of sand beside the road."""
    way = [*along_the_road(8)]
    for x in range(14, WIDTH, 36):
        for y in range(96, HEIGHT, 24):
            x_, y_ = x + draw.uniform(-14, 14), y + draw.uniform(-9, 9)
            if min(math.dist((x_, y_), place) for place in way) > 34:
                colour = ink.mix(ground, draw.choice([ink.INK, LIGHT]), 0.24)
                yield put(draw.choice(marks), x_, y_, draw.uniform(1.4, 2.4), colour)


def chapter(arena, name):
    draw = random.Random(name)
    ground, patches, path = (hex_of(arena[part]) for part in ("ground", "patches", "yardEdge"))
    high, low = kinds_of(arena)
    landmark = {**high[0], "picture": LANDMARKS.get(high[0]["picture"], high[0]["picture"])}
    way, air = ink.mix(path, LIGHT, 0.4), ink.mix(ground, LIGHT, 0.6)
    red, green, blue = arena["ground"][:3]

    def things(kinds, places, haze=0):
        return (stand(kinds[i % len(kinds)], *place, WIDTH, haze, air, 150) for i, place in enumerate(places))
    return "".join([
        *things(high, [(20, 80, 40), (60, 74, 52), (104, 72, 36), (424, 78, 38), (470, 86, 50), (516, 82, 40)], 0.4),
        f'<path d="{HILL}V{HEIGHT}H-4Z" fill="{ground}"/><g stroke="none">',
        f'<path d="M0 170Q90 138 200 152T420 142T540 148V{HEIGHT}H0Z" fill="{patches}"/>',
        *(put(SPOT, draw.uniform(0, WIDTH), y, draw.uniform(2.5, 5), ink.mix(patches, draw.choice([ink.INK, LIGHT]), 0.1))
          for y in range(110, HEIGHT, 16)),
        ink.fading("sun", LIGHT, 0.65, 0), f'<path d="{HILL}V210H-4Z" fill="url(#sun)"/>',
        *growth(draw, ground, GRASS if green > max(red, blue) else SAND), "</g>",
        road(ink.mix(ground, ink.INK, 0.5), 46), road(way, 38), '<g stroke="none">', *stones(draw, way), "</g>",
        f'<path d="{HILL}" fill="none" stroke="{ink.mix(air, "#ffffff", 0.5)}" stroke-width="3" transform="translate(0 3)"/>',
        f'<path d="{HILL}" fill="none"/>',
        *things(low, [(36, 132, 44), (330, 130, 40), (96, 112, 30)]),
        *things(high[::-1], [(352, 158, 84), (490, 152, 100)]),
        *things([landmark], [(424, 184, 136)]),
        *things(low[::-1], [(494, 208, 64), (352, 212, 44), (44, 222, 52)]),
        *(f'<ellipse cx="{STOP[0]}" cy="{STOP[1] + deep}" rx="46" ry="30" fill="{ink.mix(path, *paint)}"/>'
          for deep, paint in ((7, (ink.INK, 0.35)), (0, ("#ffffff", 0.5)))),
        ink.fading("shade", "#1b1534", 0, 0.5), f'<rect y="180" width="{WIDTH}" height="{HEIGHT - 180}" fill="url(#shade)" stroke="none"/>'])


def read():
    """(name, SVG file) of the lands of all chapters, and of what lies far behind their battlefields."""
    for name in sorted({name for name, *_ in entries(CHAPTERS)}):
        arena = json.loads(read_text(HANDMADE / "Arenas" / f"{name}.json"))
        yield f"map_{name.lower()}", ink.document(chapter(arena, name), 2 * WIDTH, 2 * HEIGHT, f"0 0 {WIDTH} {HEIGHT}")
        yield f"map_{name.lower()}_far", ink.document(horizon(arena, BANNER, 58), 1200, 486, f"0 -58 {BANNER} 162")
