"""What lies behind the pages of one part of the game: a land in the tones of a single colour, with its landmark."""
import pathlib

from pictures import ink
from pictures.landscapes import Scenery
from sources import read_lines

HERE = pathlib.Path(__file__).parent

WIDTH, HEIGHT = 540, 400  # the lowest part is only seen while a page slides in
DOOR = 104                # as high is the row that leads there
NIGHT = "#0c0a2c"


def read_list(path):
    """name = colour: what stands there from left to right, "Gate*1.5" half as large again."""
    for line in read_lines(path):
        name, rest = line.split(" = ")
        colour, things = rest.split(": ")
        yield name, colour, things.split()


def ground(path, colour, opacity=1):
    return f'<path d="{path}" fill="{colour}" stroke="none" fill-opacity="{opacity}"/>'


def row(things, left, right, foot, size, dark, light):
    """Side by side from `left` to `right`, every other one nearer; bright parts are light, all else dark."""
    def toned(colour):
        return ink.mix(dark, light, sum(part * share for part, share in zip(colour, (0.3, 0.59, 0.11))))
    for i, thing in enumerate(things):
        kind, _, grown = thing.partition("*")
        scenery, own = Scenery(kind), size * float(grown or 1)
        middle = left + (right - left) * (i + 0.5) / len(things)
        yield scenery.drawn(middle - scenery.width * own / 2, foot + 16 * size * (i % 2), own, toned)


def land(colour, things):
    return "".join([
        ground(f"M0 214Q60 134 130 182T270 148T420 188T540 142V{HEIGHT}H0Z", ink.mix(colour, NIGHT, 0.22), 0.55),
        ground(f"M0 208Q140 186 270 202T540 204V{HEIGHT}H0Z", ink.mix(colour, NIGHT, 0.42)),
        *row(things, 0, WIDTH, 218, 0.62, ink.mix(colour, NIGHT, 0.62), ink.mix(colour, "#ffffff", 0.16)),
        ground(f"M0 268Q120 298 270 276T540 258V{HEIGHT}H0Z", ink.mix(colour, NIGHT, 0.56))])


def door(colour, things):
    """The middle of that land on the row that leads there, quiet enough for a long name, and clear of the arrow."""
    return "".join([
        ground(f"M0 0H540V{DOOR}H0Z", colour),
        ground(f"M0 84Q90 40 190 66T360 44T540 58V{DOOR}H0Z", ink.mix(colour, NIGHT, 0.18)),
        f'<g stroke="{ink.mix(colour, NIGHT, 0.55)}">',
        *row(things[1:-1], 316, 490, 92, 0.34, ink.mix(colour, NIGHT, 0.4), ink.mix(colour, "#ffffff", 0.2)),
        "</g>",
        ground(f"M0 92Q140 80 290 92T540 90V{DOOR}H0Z", ink.mix(colour, NIGHT, 0.42))])


def read():
    """(name, SVG file) of every place and its door."""
    for name, colour, things in read_list(HERE / "places.txt"):
        yield f"place_{name}", ink.document(land(colour, things), WIDTH, HEIGHT, f"0 0 {WIDTH} {HEIGHT}")
        yield f"door_{name}", ink.document(door(colour, things), 2 * WIDTH, 2 * DOOR, f"0 0 {WIDTH} {DOOR}")
