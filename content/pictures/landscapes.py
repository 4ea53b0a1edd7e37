"""A small view of every arena, made of what stands around its board."""
import json
import re

from pictures import ink
from sources import HANDMADE, HERE, read_lines, read_text

WIDTH, HEIGHT = 160, 120
BANNER = 400  # the width of what lies far behind a battlefield
# Where things stand: the middle of their foot and how high they are. Far ones repeat, pale in the distance; near ones
# are counted from the left and from the right side, and leave the middle free.
FAR = [(16, 62, 30), (56, 60, 38), (96, 63, 26), (134, 61, 35)]
NEAR_LEFT = [(76, 88, 34), (26, 104, 60)]
NEAR_RIGHT = [(74, 90, 42), (24, 108, 64)]
HIGH = {"Mountain", "House", "Gate", "Wall", "Tent", "Pillar", "Cloud"}


def hex_of(colour):
    return "#" + "".join(f"{round(min(1, part) * 255):02x}" for part in colour[:3])


class Scenery:
    """What stands in an arena, to be drawn into other pictures."""

    def __init__(self, kind):
        text = read_text(HANDMADE / "Pictures" / "Scenery" / f"{kind}.svg")
        head, body = re.fullmatch(r"\s*<svg ([^>]*)>(.*)</svg>\s*", text, re.S).groups()
        self.left, self.top, self.width, self.height = map(float, re.search(r'viewBox="([^"]*)"', head)[1].split())
        self.lines = re.search(r'stroke-width="([\d.]+)"', head)
        self.body = re.sub(r"\s*\n\s*", "", body)

    def drawn(self, left, foot, size, dye):
        """As SVG, with its foot there; dye([red, green, blue]) returns the colour to use."""
        def dyed(match):
            return match[1] + dye([int(match[2][i:i + 2], 16) / 255 for i in (0, 2, 4)])
        body = re.sub(r'(fill="|stroke=")#([0-9a-f]{6})', dyed, self.body)
        x, y = left - self.left * size, foot - (self.top + self.height) * size
        return (f'<g transform="translate({ink.number(x)} {ink.number(y)}) '
                f'scale({size:.3f})" stroke-width="{self.lines[1] if self.lines else 2.5}">{body}</g>')


def spread(places, width):
    """Repeats the places as often as there is room."""
    return [(x + left, foot, height) for left in range(0, width, WIDTH) for x, foot, height in places
            if x + left < width - 10]


def stand(thing, x, foot, height, width, haze=0, air="#ffffff", widest=72):
    scenery = Scenery(thing["picture"])
    size = min(height / scenery.height, widest / scenery.width)
    left = max(4.0, min(width - 4 - scenery.width * size, x - scenery.width * size / 2))
    tint = thing.get("color", [1, 1, 1])  # darkens it, as the game does
    return (f'<g stroke="{ink.mix(ink.INK, air, haze)}">' + scenery.drawn(
        left, foot, size, lambda colour: ink.mix(hex_of([a * b for a, b in zip(colour, tint)]), air, haze)) + "</g>")


def kinds_of(arena):
    """What stands there: high things, and low ones."""
    kinds = list({thing["picture"]: thing for thing in arena.get("things", []) + arena.get("growths", [])}.values())
    return ([kind for kind in kinds if kind["picture"] in HIGH] or kinds[:1],
            [kind for kind in kinds if kind["picture"] not in HIGH] or kinds)


def sky_of(arena):
    """Its colours, above and at the horizon."""
    return ("#2f2a63", "#9a78b8") if sum(arena["ground"][:3]) < 1.05 else ("#4fb0ee", "#e4f4ee")


def distance(arena, width):
    """The sky, and the land below it up to where things are near."""
    ground, high = hex_of(arena["ground"]), kinds_of(arena)[0]
    sky, air = sky_of(arena)
    wide = f'stroke="none" transform="scale({width / WIDTH} 1)"'
    sun = width / 2 + 34
    return "".join([
        ink.fading("sky", sky, 1, 0),
        f'<rect width="{width}" height="78" fill="{air}" stroke="none"/><rect width="{width}" height="70" fill="url(#sky)" stroke="none"/>',
        ink.fading("glow", "#fff3c4", 0.9, 0, 0.2, "radial"),
        f'<circle cx="{sun}" cy="34" r="44" fill="url(#glow)" stroke="none"/><circle cx="{sun}" cy="34" r="11" fill="#fff3c4" stroke="none"/>',
        f'<path d="M0 62L18 40 34 54 58 30 80 56 96 46 118 58 136 36 160 60V78H0Z" fill="{ink.mix(ground, air, 0.72)}" {wide}/>',
        f'<path d="M0 60Q40 50 80 58T160 55V78H0Z" fill="{ink.mix(ground, air, 0.4)}" {wide}/>',
        *(stand(high[i % len(high)], *place, width, 0.55, air) for i, place in enumerate(spread(FAR, width)))])


def horizon(arena, width, above):
    """The distance alone, for the upper edge of a battlefield, into which it fades, with more sky above it."""
    return f'<rect y="{-above}" width="{width}" height="{above + 1}" fill="{sky_of(arena)[0]}" stroke="none"/>' + distance(arena, width) + ink.fading("ground", hex_of(arena["ground"]), 1, 0, 0.4) + (
        f'<path d="M0 76Q50 62 100 72T160 68V104H0Z" fill="url(#ground)" stroke="none" transform="scale({width / WIDTH} 1)"/>')


def draw(arena):
    ground, patches, path = (hex_of(arena[part]) for part in ("ground", "patches", "yardEdge"))
    middle = WIDTH / 2
    high, low = kinds_of(arena)
    places = NEAR_LEFT + [(WIDTH - x, foot, height) for x, foot, height in NEAR_RIGHT]
    return "".join([
        distance(arena, WIDTH),
        f'<path d="M0 76Q50 62 100 72T160 68V120H0Z" fill="{ground}" stroke="none"/>',
        f'<path d="M0 98Q40 84 80 94T160 90V120H0Z" fill="{patches}" stroke="none"/>',
        f'<path d="M{middle - 44} 120C{middle - 60} 96 {middle + 26} 92 {middle + 6} 68H{middle + 14}C{middle + 44} 94 {middle - 8} 98 {middle + 24} 120Z" '
        f'fill="{ink.mix(ground, path, 0.7)}" stroke="none"/>',
        *(stand((low + high)[i % len(low + high)], *place, WIDTH) for i, place in enumerate(places)),
        ink.fading("shade", "#1b1534", 0, 0.55), f'<rect y="70" width="{WIDTH}" height="50" fill="url(#shade)" stroke="none"/>'])


def read():
    """(name, SVG file) of every arena, and the same for what takes place there."""
    errands = dict(line.split(" = ") for line in read_lines(HERE / "pictures" / "errands.txt"))
    for file in sorted((HANDMADE / "Arenas").glob("*.json")):
        arena = json.loads(read_text(file))
        name, view = file.stem.lower(), ink.document(draw(arena), 2 * WIDTH, 2 * HEIGHT, f"0 0 {WIDTH} {HEIGHT}")
        yield f"arena_{name}", view
        yield from ((errand, view) for errand in errands.get(name, "").split())
