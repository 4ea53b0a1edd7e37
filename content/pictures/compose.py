"""Puts pictures together from symbols, as the lists say."""
import pathlib
import re

from pictures import chests, figures, flags, floors, ink, journey, landscapes, places
from sources import generate, read_lines

HERE = pathlib.Path(__file__).parent
SHOWN_LARGE = "dungeon_", "event_"  # pictures whose names begin so would be blurred at the usual size


def spread(name, text):
    """One line for many pictures: "{a,b}" in the name chooses in every "{c,d}" of the same length in the text."""
    choice = re.search(r"\{([^{}]*,[^{}]*)\}", name)
    if not choice:
        yield name, text
        return
    words = choice[1].split(",")

    def chosen(place):
        def word(match):
            options = match[1].split(",")
            return options[place] if len(options) == len(words) else match[0]
        return word

    for place, word in enumerate(words):
        yield from spread(name[:choice.start()] + word + name[choice.end():],
                          re.sub(r"\{([^{}]*,[^{}]*)\}", chosen(place), text))


def read_list(path):
    """(name, text) of every picture in a list."""
    for line in read_lines(path):
        yield from spread(*line.split(" = ", 1))


def read_skills(path):
    """(name, text) of the pictures of skills and signature items."""
    for line in read_lines(path):
        skills, _, item = line.partition(" / ")
        hero, ground, ultimate, *abilities = skills.split()
        yield f"{hero}Ultimate", f"(gold:{ground}) {ultimate}"
        for number, ability in enumerate(abilities, 1):
            yield f"{hero}Ability{number}", f"(silver:{ground}) {ability}"
        if item:
            yield f"signature_{hero}", item


class Artist:
    def __init__(self):
        self.symbols = {}
        for name in ("symbols", "heads", "bodies", "things"):
            own = ink.read_symbols(HERE / f"{name}.txt")
            assert self.symbols.keys().isdisjoint(own), f"{name}.txt has a symbol with the same name as another file"
            self.symbols |= own

    def symbol(self, word):
        """"gem:sky@32/40/0.5" as SVG."""
        word, _, place = word.partition("@")
        name, *colours = word.split(":")
        own = {"a": "gold", "b": "red"} | dict(zip("abc", (c for c in colours if c)))
        own = {key: ink.colour(value, {}) for key, value in own.items()}
        body = "".join(ink.shape(line, own) for line in self.symbols[name])
        if not place:
            return body
        x, y, size = (float(part) for part in place.split("/"))
        return (f'<g transform="translate({ink.number(x - 32 * size)} {ink.number(y - 32 * size)}) scale({size})">'
                f"{body}</g>")

    def picture(self, text):
        ground, body = "", text.strip()
        if body[0] in "[(":
            rim, body = re.fullmatch(r"[\[(](.*?)[\])] *(.*)", body).groups()
            ground = self.symbol(f"tile:{rim}" if text.strip()[0] == "[" else f"skilltile:{rim}")
        layers = "".join(self.symbol(word) for word in body.split(" + ") if word)
        if ground:
            size = 0.84 if text.strip()[0] == "[" else 0.68
            layers = f'{ground}<g transform="translate({ink.number(32 - 32 * size)} {ink.number(32 - 32 * size)}) scale({size})">{layers}</g>'
        return layers


def all_pictures():
    """(name, SVG file) of everything that is drawn."""
    artist = Artist()
    for name, text in [*read_list(HERE / "pictures.txt"), *read_skills(HERE / "skills.txt")]:
        side = 256 if name.startswith(SHOWN_LARGE) else 128
        yield name, ink.document(artist.picture(text), side, side)
    yield from figures.pictures(artist)
    for name, body in flags.read(HERE / "flags.txt"):
        yield name, ink.document(body)
    yield from landscapes.read()
    yield from floors.read()
    yield from journey.read()
    yield from places.read()
    yield from chests.read()


def draw_all():
    files = {}
    for name, text in all_pictures():
        name = f"{name.lower()}.svg"
        assert name not in files, f"two pictures are called {name}"
        files[name] = text
    generate("Pictures/Drawn", files)
    generate("Figures", {f"{name}.json": figure.looks() for name, figure in figures.read().items()})
