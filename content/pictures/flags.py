"""Draws the flags of flags.txt."""
from pictures import ink
from sources import read_lines

COLOURS = {"red": "#d8352f", "blue": "#2456ac", "navy": "#1d2f6f", "sky": "#6db3e6", "green": "#1f8b4c", "yellow": "#fccf2a",
           "white": "#ffffff", "black": "#241d2b", "orange": "#f2903a", "maroon": "#83263a", "gold": "#d9a62e",
           "teal": "#22a7b8", "wood": "#8a5a2e"}
WIDTH, HEIGHT = 60, 40


def stripes(way, words):
    breadths = [float(word.partition("*")[2] or 1) for word in words]
    at, unit = 0, (HEIGHT if way == "-" else WIDTH) / sum(breadths)
    for word, breadth in zip(words, breadths):
        start, size = ink.number(at), ink.number(breadth * unit + 0.2)
        place = f"0 {start} {WIDTH} {size}" if way == "-" else f"{start} 0 {size} {HEIGHT}"
        yield f"{word.partition('*')[0]}! r {place}"
        at += breadth * unit


def shapes(word):
    look, *rest = word.split()
    if look == "union":  # the corner of flags that remember an island
        yield from ("white! M0 0H4L30 17V20H26L0 3ZM30 0H26L0 17V20H4L30 3Z", "white! r 0 7 30 6", "white! r 12 0 6 20", "red! r 0 8.5 30 3",
                    "red! r 13.5 0 3 20")
    elif look == "cross":
        middle = float(rest[0])
        for colour, breadth in zip(rest[1::2], map(float, rest[2::2])):
            yield f"{colour}! r {middle - breadth / 2} 0 {breadth} {HEIGHT}"
            yield f"{colour}! r 0 {HEIGHT / 2 - breadth / 2} {WIDTH} {breadth}"
    else:
        yield f"{look}! {' '.join(rest)}"


def read(path):
    """(name, picture) of every flag."""
    for line in read_lines(path):
        ground, *more = line.split(";")
        country, way, *colours = ground.split()
        lines = [*stripes(way, colours), *(shape for word in more for shape in shapes(word.strip()))]
        body = "".join(ink.shape(shape, COLOURS) for shape in lines)
        yield f"flag_{country}", f'<g transform="translate(2 12)">{body}<rect width="{WIDTH}" height="{HEIGHT}" fill="none"/></g>'
