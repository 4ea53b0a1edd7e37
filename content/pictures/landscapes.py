"""A small view of every arena, made of what stands around its board."""
import json
import re

from pictures import ink
from sources import HANDMADE, read_text

WIDTH, HEIGHT = 160, 120
BANNER = 400  # the width of a place on the world map
# Where things stand: the middle of their foot and how high they are, far ones first.
FAR = [(40, 66, 46), (118, 66, 50), (80, 62, 42)]
NEAR = [(22, 96, 44), (138, 98, 46), (104, 84, 30), (56, 82, 28)]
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


def stand(thing, x, foot, height, width):
    scenery = Scenery(thing["picture"])
    size = min(height / scenery.height, 52 / scenery.width)
    left = max(4.0, min(width - 4 - scenery.width * size, x - scenery.width * size / 2))
    tint = thing.get("color", [1, 1, 1])  # darkens it, as the game does
    return scenery.drawn(left, foot, size, lambda colour: hex_of([a * b for a, b in zip(colour, tint)]))


def draw(arena, width):
    ground, patches, yard = (hex_of(arena[part]) for part in ("ground", "patches", "yard"))
    is_dark = sum(arena["ground"][:3]) < 1.05
    sky = "#4a4379" if is_dark else "#9fd8f2"
    wide = f'stroke="none" transform="scale({width / WIDTH} 1)"'
    parts = [f'<rect x="2" y="2" width="{width - 4}" height="116" rx="10" fill="{ground}"/>',
             f'<path d="M2 56V12Q2 3 6 3H154Q158 3 158 12V56Q80 40 2 56Z" fill="{sky}" {wide}/>',
             f'<circle cx="{width - 32}" cy="20" r="9" fill="{"#e8e4f8" if is_dark else "#ffe27a"}" stroke="none"/>',
             f'<path d="M2 86Q50 70 96 84 130 92 158 80V92Q120 104 80 96 40 90 2 100Z" fill="{patches}" {wide}/>',
             f'<ellipse cx="{width / 2}" cy="92" rx="34" ry="11" fill="{yard}" stroke="{hex_of(arena["yardEdge"])}"/>']
    kinds = list({thing["picture"]: thing for thing in arena.get("things", []) + arena.get("growths", [])}.values())
    far = [kind for kind in kinds if kind["picture"] in HIGH] or kinds[:1]
    near = [kind for kind in kinds if kind["picture"] not in HIGH] or kinds
    parts += [stand(far[i % len(far)], *place, width) for i, place in enumerate(spread(FAR, width))]
    parts += [stand(near[i % len(near)], *place, width) for i, place in enumerate(spread(NEAR, width))]
    return "".join(parts) + f'<rect x="2" y="2" width="{width - 4}" height="116" rx="10" fill="none" stroke-width="4"/>'


def read():
    """(name, SVG file) of every arena, and of its place on the world map."""
    for file in sorted((HANDMADE / "Arenas").glob("*.json")):
        arena = json.loads(read_text(file))
        for use, width, size in (("arena", WIDTH, 2), ("map", BANNER, 2.4)):
            yield f"{use}_{file.stem.lower()}", ink.document(
                draw(arena, width), round(width * size), round(HEIGHT * size), f"0 0 {width} {HEIGHT}")
