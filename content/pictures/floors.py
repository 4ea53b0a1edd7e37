"""What the fighters of every arena walk on, seen from above: grass, sand or slabs of stone."""
import json
import math
import random

from pictures import ink
from pictures.landscapes import hex_of
from sources import HANDMADE, read_text

WIDTH, HEIGHT = 124, 132  # ten for each unit of the board
# What lies there, drawn around its middle.
SPOT = "M-12 1C-13 -6 -5 -8 1 -7S13 -5 12 1 5 7 -1 7 -11 7 -12 1Z"
STONE = "M-3 0.3C-3 -1.5 -1.2 -2 0.4 -1.9S3.2 -1 3 0.5 1.4 2 -0.2 2 -3 1.8 -3 0.3Z"
GRASS = ["M-1.8 0Q-2 -2 -3.4 -3.2Q-1 -2.6 -0.6 -0.8Q-0.6 -3.4 0.4 -5Q1.2 -3 0.8 -0.8Q1.6 -2.4 3.4 -2.8Q2 -1.6 1.8 0Z",
         "M-1 0Q-1.4 -2 -2.4 -2.8Q-0.2 -2.2 0 -0.8Q0.4 -2.8 2 -3.6Q1.2 -1.6 1 0Z"]
FLOWER = "M0 0C-2 -0.6 -2 -2 -0.7 -1.7 -1.2 -3 1.2 -3 0.7 -1.7 2 -2 2 -0.6 0 0 1.4 1.2 -1.4 1.2 0 0Z"
SAND = ["M-6 0Q-3 -2.6 0 -0.6T6 -0.4Q3 1.6 0 0.2T-6 0Z", "M-3 0Q0 -2 3 0Q0 -1 -3 0Z"]
EDGE = "M-44 -66H44L62 -48V48L44 66H-44L-62 48V-48Z"  # of the board


def is_on_floor(x, y, size):
    """Whether something this large lies within the eight edges of the board."""
    x, y = abs(x) + size, abs(y) + size
    return x < 60 and y < 60 and x + y < 104


def put(mark, x, y, size, colour):
    return f'<path transform="translate({x:.1f} {y:.1f}) scale({size:.2f})" d="{mark}" fill="{colour}"/>'


def pavement(draw, colour):
    """Slabs of stone that fit together, each in a shade of its own."""
    corners = {(column, row): (column * 15 + draw.uniform(-3.5, 3.5), row * 12 + draw.uniform(-2.5, 2.5))
               for column in range(-4, 5) for row in range(-5, 6)}
    for (column, row), (left, top) in corners.items():
        slab = [corners.get((column + right, row + down)) for right, down in ((0, 0), (1, 0), (1, 1), (0, 1))]
        if None in slab or not is_on_floor(left + 7, top + 6, 4):
            continue
        x, y = (sum(part) / 4 for part in zip(*slab))
        edge = "L".join(f"{x + (a - x) * 0.8:.1f} {y + (b - y) * 0.76:.1f}" for a, b in slab)
        shade = ink.mix(colour, draw.choice(["#ffffff", ink.INK]), draw.uniform(0, 0.12))
        for lower, paint in (0.9, ink.mix(colour, ink.INK, 0.3)), (0, shade):
            yield f'<path transform="translate(0 {lower})" d="M{edge}Z" fill="{paint}" stroke="{paint}" stroke-width="2"/>'


def meadow(draw, colour, way, marks):
    """Open land with a path, and with these marks beside it."""
    dark, light = ink.mix(colour, ink.INK, 0.2), ink.mix(colour, "#fff6b8", 0.25)
    places = [(x + draw.uniform(-4, 4), y + draw.uniform(-4, 4)) for x in range(-54, 55, 9) for y in range(-54, 55, 9)]
    for x, y in draw.sample(places, 30):
        if is_on_floor(x, y, 12):
            yield put(SPOT, x, y, draw.uniform(0.7, 1.3), ink.mix(colour, draw.choice([dark, light]), 0.35))

    def middle(y):
        return 18 * math.sin(y / 38)
    path = " ".join(f"{middle(y):.1f} {y}" for y in range(-68, 71, 3))
    for width, shade in (21, ink.mix(colour, dark, 0.6)), (18, way):
        yield f'<path d="M{path}" fill="none" stroke="{shade}" stroke-width="{width}" stroke-linecap="butt"/>'
    for x, y in places:
        if not is_on_floor(x, y, 4):
            continue
        if marks is GRASS and abs(x - middle(y)) > 13 and draw.random() < 0.2:
            flower = draw.choice(["#fff3d6", "#ffe27a", "#ffc2d4"])
            for right, down in (0, 0), (3.4, 1.2), (1.2, 3):
                yield put(FLOWER, x + right, y + down, 0.55, ink.mix(colour, flower, 0.8))
        elif abs(x - middle(y)) > 13:
            yield put(draw.choice(marks), x, y, draw.uniform(0.6, 1.1), draw.choice([dark, light]))
        elif draw.random() < 0.45:
            size = draw.uniform(0.4, 1)
            yield put(STONE, x, y + size * 0.8, size, ink.mix(way, ink.INK, 0.3)) + put(
                STONE, x, y, size, ink.mix(way, "#ffffff", 0.3))


def lit(floor, colour):
    """The floor with the sun in its middle, dusk around it, and the shadow of the wall behind it."""
    shade = ink.mix(ink.shaded(colour), "#2b1a5c", 0.3)
    return "".join([
        ink.fading("sun", "#fff6d0", 0.3, 0, kind="radial"),
        ink.fading("dusk", shade, 0, 0.5, 0.55, "radial"),
        ink.fading("wall", shade, 0.7, 0, 0.3),
        f'<path d="{EDGE}" fill="{colour}"/>', floor,
        f'<path d="{EDGE}" fill="url(#sun)"/><path d="{EDGE}" fill="url(#dusk)"/>',
        '<path d="M-44 -66H44L62 -48H-62Z" fill="url(#wall)"/>'])


def floor(arena, name):
    """Slabs if the yard is bluish, grass if it is green, or else sand."""
    draw = random.Random(name)
    colour, edge = hex_of(arena["yard"]), hex_of(arena["yardEdge"])
    red, green, blue = arena["yard"][:3]
    if blue > (red + green) / 2:
        return lit("".join(pavement(draw, colour)), colour)
    return lit("".join(meadow(draw, colour, ink.mix(colour, edge, 0.6), GRASS if green > red else SAND)), colour)


def slab(left, top, width, height, colour, round_=0):
    return f'<rect x="{left:.1f}" y="{top:.1f}" width="{width:.1f}" height="{height}" rx="{round_}" fill="{colour}"/>'


def hall(stone="#5a5278", carpet="#8c2f55", gold="#d9a552"):
    """A piece of the way through the dungeon, between two torches. It is repeated along the way."""
    draw = random.Random("hall")
    yield slab(-85, -36, 170, 72, ink.mix(stone, ink.INK, 0.72))
    for top in range(-35, 35, 14):
        joints = [-48, *(x + draw.uniform(-4, 4) for x in range(-32, 33, 16)), 48]
        for left, right in zip(joints, joints[1:]):
            shade = ink.mix(stone, ink.INK, draw.uniform(0.25, 0.45))
            yield slab(left + 0.7, top + 1.8, right - left - 1.4, 11.6, ink.mix(shade, ink.INK, 0.5), 2)
            yield slab(left + 0.7, top + 0.6, right - left - 1.4, 11.6, shade, 2)
        for left in -54, 49:  # the edges of the way
            yield slab(left, top + 0.5, 5, 13, ink.mix(stone, "#ffffff", 0.2), 1.5)
    pattern = ink.mix(carpet, gold, 0.4)
    for width, colour in (30, ink.mix(carpet, ink.INK, 0.6)), (28, gold), (24, carpet), (20, pattern), (19, carpet):
        yield slab(-width / 2, -36, width, 72, colour)
    for y in -17.5, 17.5:
        yield f'<path d="M0 {y - 9}L6 {y} 0 {y + 9} -6 {y}Z" fill="{pattern}"/>'
        yield f'<path d="M0 {y - 6}L4 {y} 0 {y + 6} -4 {y}Z" fill="{carpet}"/>'
    yield ink.fading("torch", "#ffb052", 0.6, 0, kind="radial")
    for x in -48, 48:
        yield f'<circle cx="{x}" cy="0" r="35" fill="url(#torch)"/>'


def read():
    """(name, SVG file) of the ground of every arena, and of the dungeon's way."""
    yield "ground_way", ink.document(f'<g stroke="none">{"".join(hall())}</g>', 3 * 170, 3 * 70, "-85 -35 170 70")
    for file in sorted((HANDMADE / "Arenas").glob("*.json")):
        body = f'<g stroke="none">{floor(json.loads(read_text(file)), file.stem)}</g>'
        yield f"ground_{file.stem.lower()}", ink.document(
            body, 3 * WIDTH, 3 * HEIGHT, f"{-WIDTH // 2} {-HEIGHT // 2} {WIDTH} {HEIGHT}")
