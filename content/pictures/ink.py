"""How the game draws: flat shapes in a few colours with a dark line around them, on a field of 64 x 64."""
import math
import re

from sources import read_lines

INK = "#241d2b"
COLOURS = {
    "gold": "#f2b84b", "sun": "#ffd54a", "orange": "#ef8a3a", "red": "#dd4f4a", "rose": "#ee7fae", "violet": "#9a68dd",
    "blue": "#4a7fe0", "sky": "#4fb9ea", "teal": "#35b8a6", "leaf": "#6cbd45", "moss": "#4a8350", "lime": "#a8d84a",
    "wood": "#a06a3a", "brown": "#74492c", "leather": "#b98148", "skin": "#f2c39c", "bone": "#f1e8d0",
    "paper": "#f4e3b8", "steel": "#b6c2d4", "stone": "#8f95a6", "iron": "#69708a", "night": "#3a3760",
    "white": "#ffffff", "ink": INK, "bronze": "#c98450", "silver": "#c4cfdd", "crystal": "#8fe3f2",
    # Skins.
    "peach": "#f6cfab", "tan": "#dca77a", "brownish": "#a9734c", "goblin": "#93c255", "dead": "#b9c9bd",
    "ghost": "#e3ecfa", "blueish": "#9fb8e2", "lilac": "#c08ae0", "rosy": "#f0a3a0", "naga": "#62c7b6",
    # Rarities, as strong as a background can be. Epic is darker than rare, for people who see violet as blue.
    "common": "#8b93a6", "rare": "#4384d8", "epic": "#7329ae", "legendary": "#e58a2e", "immortal": "#d23f48",
    "ultimate": "#e9bd2f",
}


def mix(colour, other, share):
    pair = [[int(c[i:i + 2], 16) for i in (1, 3, 5)] for c in (colour, other)]
    return "#" + "".join(f"{round(a + (b - a) * share):02x}" for a, b in zip(*pair))


def colour(word, own):
    """A word such as "wood", "a" for the thing's own colour, with + and - for lighter and darker."""
    name = word.rstrip("+-")
    base = own.get(name) or (name if name[0] == "#" else COLOURS[name])
    for sign in word[len(name):]:
        base = mix(base, "#fff6dc" if sign == "+" else "#1d1038", 0.38 if sign == "+" else 0.28)
    return base


def number(value):
    return f"{value:.1f}".rstrip("0").rstrip(".").replace("-0.", "-.") if value else "0"


def points(x, y, radii, count, turn):
    for i in range(count):
        angle = math.radians(turn + 360 * i / count)
        radius = radii[i % len(radii)]
        yield f"{number(x + radius * math.sin(angle))} {number(y - radius * math.cos(angle))}"


def outline(words):
    """The element and its place: an SVG path, or o circle, e ellipse, r rectangle, * star, p polygon."""
    if words[0][0] in "Mm":
        return f'path d="{" ".join(words)}"'
    kind, *rest = words
    n = [float(word) for word in rest]
    if kind == "o":
        return f'circle cx="{rest[0]}" cy="{rest[1]}" r="{rest[2]}"'
    if kind == "e":
        return f'ellipse cx="{rest[0]}" cy="{rest[1]}" rx="{rest[2]}" ry="{rest[3]}"'
    if kind == "r":
        round_ = f' rx="{rest[4]}"' if len(rest) > 4 else ""
        return f'rect x="{rest[0]}" y="{rest[1]}" width="{rest[2]}" height="{rest[3]}"{round_}'
    if kind == "*":  # x y outer inner [points [turn]]
        count, turn = int(n[4]) if len(n) > 4 else 5, n[5] if len(n) > 5 else 0
        return f'path d="M{"L".join(points(n[0], n[1], n[2:4], count * 2, turn))}Z"'
    if kind == "p":  # x y radius corners [turn]
        return f'path d="M{"L".join(points(n[0], n[1], n[2:3], int(n[3]), n[4] if len(n) > 4 else 0))}Z"'
    raise ValueError(f"there is no shape {kind!r}")


def shape(line, own):
    """One line of symbols.txt as SVG."""
    look, *words = line.split()
    word, bar, width = re.fullmatch(r"([^|!]+)(\|?)([\d.]*)!?", look).groups()
    plain, element = look.endswith("!"), outline(words)
    paint = colour(word, own)
    if bar:
        inked = "" if plain else f'<{element} fill="none" stroke-width="{number(float(width) + 5)}"/>'
        return inked + f'<{element} fill="none" stroke="{paint}" stroke-width="{width}"/>'
    return f'<{element} fill="{paint}"{" stroke=" + chr(34) + "none" + chr(34) if plain else ""}/>'


def read_symbols(path):
    symbols, lines = {}, None
    for line in read_lines(path):
        if not line[0].isspace():
            assert line not in symbols, f"two symbols are called {line}"
            symbols[line] = lines = []
        else:
            lines.append(line.strip())
    return symbols


def document(body, width=128, height=128, view="0 0 64 64"):
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="{view}" stroke="{INK}" '
            f'stroke-width="2.5" stroke-linejoin="round" stroke-linecap="round">\n{body}\n</svg>\n')


METALS = {colour(metal + sign, {}) for metal in ("gold", "bronze", "steel", "silver", "iron")
          for sign in ("", "+", "++", "-", "--")}


def shaded(paint):
    """A colour in the shade, where it gets stronger as well as darker."""
    squared = "#" + "".join(f"{int(paint[i:i + 2], 16) ** 2 // 255:02x}" for i in (1, 3, 5))
    return mix(mix(paint, squared, 0.8), "#2b1a5c", 0.15)


def lined(shape):
    """The shape with a line around it that has a little of its colour."""
    return f'{shape[1]} stroke="{mix(INK, shaded(shape[2]), 0.18)}"/>'


def lit(drawing):
    """The drawing in light from above: each colour gets paler upwards and deeper downwards, and metal reflects."""
    paints = rf'"(#(?!{INK[1:]})\w+)"(?! stroke-width="[12][."])'  # of everything but ink and thin lines
    gradients = ""
    for paint in sorted(set(re.findall(paints, drawing))):
        light, shade = mix(paint, "#fff6d8", 0.35), shaded(paint)
        tones = [light, paint, shade, light] if paint in METALS else [light, paint, paint, shade]
        stops = "".join(f'<stop offset="{place / 3:.0%}" stop-color="{tone}"/>' for place, tone in enumerate(tones))
        gradients += f'<linearGradient id="{paint[1:]}" x1="30%" y1="0%" x2="70%" y2="100%">{stops}</linearGradient>'
    drawing = re.sub(paints, r'"url(\1)"', drawing)
    return f"<defs>{gradients}</defs>" + re.sub(r'(fill="url\((#\w+)\)")/>', lined, drawing)


def fading(name, colour, upper, lower, begin=0, kind="linear"):
    """Defines a colour whose opacity changes, from above to below or from the middle outwards."""
    end = ' x2="0%" y2="100%"' if kind == "linear" else ""
    return (f'<{kind}Gradient id="{name}"{end}><stop offset="{begin}" stop-color="{colour}" stop-opacity="{upper}"/>'
            f'<stop offset="1" stop-color="{colour}" stop-opacity="{lower}"/></{kind}Gradient>')


def cut(body, x, y, width, height):
    """What of a drawing a part of a figure shows, with as many pixels as a fight needs."""
    return document(lit(body), round(width * 2.5), round(height * 2.5), f"{x} {y} {width} {height}")
