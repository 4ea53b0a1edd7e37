"""What lies behind the pages of one part of the game: a land in the tones of a single colour, with its landmark."""
import pathlib

from pictures import ink
from pictures.landscapes import Scenery, hex_of
from sources import read_lines

HERE = pathlib.Path(__file__).parent

WIDTH, HEIGHT = 540, 480  # the lowest part is only seen while a page slides in
DOOR = 116                # the height of the row that leads there
HALL = 270, 166           # one of two doors side by side
NIGHT = "#0c0a2c"
LIGHT = "#ffe9b0"         # of the low sun, of windows and of flames


def read_list(path):
    """Yields (name, colour, things) of each line."""
    for line in read_lines(path):
        name, rest = line.split(" = ")
        colour, things = rest.split(": ")
        yield name, colour, things.split()


def ground(path, colour, opacity=1):
    return f'<path d="{path}" fill="{colour}" stroke="none" fill-opacity="{opacity}"/>'


def glow(x, y, radius, colour, opacity):
    """Draws the low sun behind the landmark, so that one sees the landmark first."""
    return (ink.fading("glow", ink.mix(colour, LIGHT, 0.4), opacity, 0, kind="radial") +
            f'<circle cx="{x}" cy="{y}" r="{radius}" fill="url(#glow)" stroke="none"/>')


def row(things, left, right, foot, size, dark, light, lamps, own):
    """Draws things side by side from `left` to `right`, every second one nearer. `own`: how much of its own colours
    each keeps, from 0 to 1."""
    def toned(colour):
        red, green, blue = colour
        if red > 0.9 and blue < 0.7:
            return lamps
        return ink.mix(ink.mix(dark, light, 0.3 * red + 0.59 * green + 0.11 * blue), hex_of(colour), own)
    for i, thing in sorted(enumerate(things), key=lambda place: place[0] % 2):
        kind, _, grown = thing.partition("*")
        if kind == "-":
            continue
        scenery, scale = Scenery(kind), size * float(grown or 1)
        middle = left + (right - left) * (i + 0.5) / len(things)
        yield scenery.drawn(middle - scenery.width * scale / 2, foot + 16 * size * (i % 2), scale, toned)


def land(colour, things):
    """Draws the landscape behind a page: bright, but darker than the texts of lists that lie on it."""
    light = ink.mix(colour, LIGHT, 0.3)
    return "".join([
        glow(270, 190, 190, colour, 0.8),
        f'<circle cx="270" cy="190" r="78" fill="{ink.mix(colour, LIGHT, 0.45)}" fill-opacity="0.9" stroke="none"/>',
        ink.fading("far", ink.mix(colour, NIGHT, 0.2), 1, 0.1),
        ground(f"M0 246L62 170 96 204 150 140 214 224 262 196 330 236 392 148 440 198 486 162 540 234V{HEIGHT}H0Z", "url(#far)"),
        ground(f"M0 272Q140 236 270 260T540 254V{HEIGHT}H0Z", ink.mix(colour, NIGHT, 0.3)),
        f'<g stroke="{ink.mix(colour, NIGHT, 0.72)}">',
        *row(things, 0, WIDTH, 286, 0.62, ink.mix(colour, NIGHT, 0.55), light, ink.mix(colour, LIGHT, 0.8), 0.6),
        "</g>",
        ground(f"M0 322Q120 352 270 330T540 312V{HEIGHT}H0Z", ink.mix(colour, NIGHT, 0.5))])


def door(colour, things):
    """Draws the row that leads to a page, with the middle of its landscape on the right, and room for the name on the
    left."""
    return "".join([
        ink.fading("sky", ink.mix(colour, NIGHT, 0.35), 1, 0),
        ground(f"M0 0H540V{DOOR}H0Z", colour), ground(f"M0 0H540V{DOOR}H0Z", "url(#sky)"),
        glow(420, 56, 130, colour, 0.8),
        ground(f"M0 98L70 66 120 84 190 50 262 90 318 56 366 84 452 46 540 80V{DOOR}H0Z", ink.mix(colour, NIGHT, 0.24)),
        f'<g stroke="{ink.mix(colour, NIGHT, 0.7)}">',
        *row(things[1:-1], 366, 534, 106, 0.32, ink.mix(colour, NIGHT, 0.5), ink.mix(colour, LIGHT, 0.6), ink.mix(colour, LIGHT, 0.85), 0.75),
        "</g>",
        ground(f"M0 104Q140 92 290 106T540 104V{DOOR}H0Z", ink.mix(colour, NIGHT, 0.5))])


def hall(colour, things):
    """Draws the same for a door that has only half a row. There, the name stands on the ground below."""
    width, height = HALL
    return "".join([
        ink.fading("sky", ink.mix(colour, NIGHT, 0.35), 1, 0),
        ground(f"M0 0H{width}V{height}H0Z", colour), ground(f"M0 0H{width}V{height}H0Z", "url(#sky)"),
        glow(width / 2, 70, 120, colour, 0.9),
        ground(f"M0 92L40 56 74 80 118 44 160 84 206 50 236 76 {width} 60V{height}H0Z", ink.mix(colour, NIGHT, 0.24)),
        ground(f"M0 106Q70 92 140 100T{width} 98V{height}H0Z", ink.mix(colour, NIGHT, 0.36)),
        f'<g stroke="{ink.mix(colour, NIGHT, 0.7)}">',
        *row(things, 20, width - 20, 110, 0.46, ink.mix(colour, NIGHT, 0.5), ink.mix(colour, LIGHT, 0.6), ink.mix(colour, LIGHT, 0.85), 0.75),
        "</g>",
        ground(f"M0 122Q70 114 140 120T{width} 118V{height}H0Z", ink.mix(colour, NIGHT, 0.55))])


def read():
    """(name, SVG file) of every place and every door."""
    places = [*read_list(HERE / "places.txt")]
    for name, colour, things in places:
        yield f"place_{name}", ink.document(land(colour, things), 2 * WIDTH, 2 * HEIGHT, f"0 0 {WIDTH} {HEIGHT}")
        yield f"door_{name}_free", ink.document(door(colour, []), 2 * WIDTH, 2 * DOOR, f"0 0 {WIDTH} {DOOR}")  # for events
    doors = {name: rest for name, *rest in [*places, *read_list(HERE / "stages.txt")]}
    for name, (colour, things) in doors.items():
        yield f"door_{name}", ink.document(door(colour, things), 2 * WIDTH, 2 * DOOR, f"0 0 {WIDTH} {DOOR}")
    for name, colour, things in read_list(HERE / "halls.txt"):
        yield f"hall_{name}", ink.document(hall(colour, things), *(2 * side for side in HALL), "0 0 {} {}".format(*HALL))
