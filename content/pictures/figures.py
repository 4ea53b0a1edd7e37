"""Heroes: the parts of their figures on the board, and their portraits."""
import json
import math
import pathlib

from pictures import ink
from pictures.things import Thing
from sources import GENERATED, read_lines, read_text

HERE = pathlib.Path(__file__).parent

# What one sees of a head from the front only, and what covers the back of it.
FACE = set("""eyes lashes angryeyes calmeyes sadeyes glow patch cyclops smile grin frown tusks blush goblinnose muzzle beak longmuzzle
skullface machineface stoneface scarf carnival lionface monkeyface snout warpaint scar glasses monocle beard longbeard
moustache goatee stubble visor""".split())
# How the faces of heroes change who blink, and of those who were beaten: part of the face -> what replaces it.
BLINKING = dict.fromkeys(("eyes", "lashes", "angryeyes"), "calmeyes")
BEATEN = dict.fromkeys((*BLINKING, "calmeyes"), "sadeyes") | dict.fromkeys(("smile", "grin"), "frown")
FACES = {"headBlinking": BLINKING, "headBeaten": BEATEN}
HAIR = set("short fringe spiky bun topknot curls leafhair longhair hoodup wildhair mane".split())
GROUNDS = {"Beast": "orange", "Elf": "leaf", "Goblin": "lime", "Human": "sky", "Undead": "violet", "Demon": "red",
           "God": "sun", "Naga": "teal"}

BANNERS = {"img_banner_corrupted_ares": "AresCorrupted", "img_banner_event_skin_corrupted_ares": "AresCorrupted",
           "img_hazard_offer_banner": "MrsHazard"}

# Who waits on pages without anything to show; the theme's places name them.
ASLEEP = set("SyllaBear Lionidas MrsHazard Oona Succubus Durin Diggy Gumiho Tomee Kha".split())

# Builds: how high hips and neck are above the ground; how far the shoulders are beside and below the neck; how wide and
# how long the chest is beside a fighter's; how large arms and shoulder pieces are; and the arms and legs of those who name none.
BUILDS = {
    "slim": (34, 66, 10, 8, .86, 1, .92, "sleeve", "tallboots"),
    "fighter": (33, 66, 12.5, 8, 1, 1, 1, "sleeve", "tallboots"),
    "knight": (32, 67, 16.5, 9, 1.26, 1.05, 1.08, "armour", "shinguards"),
    "brute": (29, 65, 20, 11, 1.5, 1.15, 1.12, "strong", "thick"),
    "beast": (28, 64, 18.5, 12, 1.4, 1.15, 1.12, "forepaw", "paws"),
    "small": (20, 45, 11.5, 7, 1, .72, .8, "sleeve", "tallboots"),
    "robed": (34, 66, 10, 8, .88, 1, .95, "wide", "tallboots"),
}
ARMS = set("sleeve wide armour strong forepaw mechanic fists bones bracers".split())
SHOULDERS = set("round spikes shaggy leafy puff flared ermine".split())
LEGS = set("tallboots shinguards heels thick paws pistons shins hooves legplates sandals".split())
BELOW = {"tail", "horse", "wisp", "mount"}
ON_CHEST = set("lapels amulet apron gears scales belly".split())  # not seen from behind
# What the game cuts from the field, with the joint where FlatFigure.cpp looks for it.
PARTS = {"torso": (0, -2, 64, 76), "torso_behind": (0, -2, 64, 76), "limb": (12, -10, 52, 68), "leg": (18, 4, 36, 44),
         "below": (-8, -26, 100, 74)}
REST = 28  # degrees that arms are apart from the body
UNIT = .76 / 80  # of a figure 1 high, for one of the field on which bodies and heads are drawn

ROOM = 8  # around the field of 64 x 64, for hats, ears and horns


def light(colour):
    """A colour as the game reads it."""
    return [round(int(colour[i:i + 2], 16) / 255, 3) for i in (1, 3, 5)] + [1]


class Figure:
    """A line of figures.txt."""

    def __init__(self, fields, others):
        model = others[fields.pop(1)[1:].strip()] if fields[1].startswith("=") else None
        self.name = fields[0]
        self.like = model.name if model else self.name
        self.size = float(fields[1])
        self.skin, self.clothes, self.trim, *wears = fields[2].removeprefix("fur:").split()
        self.build, *self.wears = wears or [model.build, *model.wears]
        if len(fields) < 4:  # only dyed
            own = {model.skin: self.skin, model.clothes: self.clothes, model.trim: self.trim}

            def dyed(symbol):
                return ":".join(own.get(word, word) for word in symbol.split(":"))

            self.parts = [dyed(part) for part in model.parts]
            self.things = {place: Thing(place, dyed(thing.symbol)) for place, thing in model.things.items()}
        else:
            left, _, back = fields[5].partition("<")
            self.parts = fields[3].split()
            self.things = {place: Thing(place, symbol.strip())
                           for place, symbol in (("right", fields[4]), ("left", left), ("back", back)) if symbol.strip()}

    def has(self, parts):
        return not parts.keys().isdisjoint(part.partition(":")[0] for part in self.parts)

    def head(self, artist, behind=False, changed={}):
        """As SVG on the field of 64 x 64; without a face from behind."""
        names = [part.partition(":") for part in self.parts]
        hair = next((colour for name, _, colour in names if name in HAIR and colour), self.skin).partition(":")[0]
        shown = [f"face:{hair if behind else self.skin}" if part == "." else
                 changed.get(name, part)
                 for (name, _, _), part in zip(names, self.parts) if not behind or name not in FACE]
        return "".join(map(artist.symbol, shown))

    def worn(self, kinds, otherwise=""):
        return next((piece for piece in self.wears if piece.partition(":")[0] in kinds), otherwise)

    def has_legs(self):
        return self.worn(BELOW, "horse") == "horse"

    def body(self, artist):
        """(name of the part, SVG) of what moves by itself."""
        hip, _, _, _, width, length, limbs, arm, leg = BUILDS[self.build]

        def piece(word, x=32, y=10, across=1, down=1, turn=0):
            name, *own = word.split(":")
            colours = own + [self.clothes, self.trim, self.skin][len(own):]
            return (f'<g transform="translate({x} {y}) rotate({turn}) scale({across} {down}) translate({-x} {-y})">'
                    f'{artist.symbol(":".join([name, *colours]))}</g>')

        chest = [word for word in self.wears if word.partition(":")[0] not in ARMS | SHOULDERS | LEGS | BELOW]
        yield "torso", piece(self.build) + piece(f"{self.build}front") + "".join(
            piece(word, y=8, across=width, down=length) for word in chest)
        yield "torso_behind", piece(self.build) + "".join(piece(word, y=8, across=-width, down=length) for word in chest
                                                          if word.partition(":")[0] not in ON_CHEST)
        shoulder = self.worn(SHOULDERS)
        yield "limb", piece(self.worn(ARMS, arm), y=12, across=limbs, down=limbs, turn=-REST) + (
            piece(shoulder, x=50, y=12, across=limbs * .76, down=limbs * .82) if shoulder else "")
        if self.has_legs():
            yield "leg", piece(self.worn(LEGS, leg), across=(1 + limbs) / 2, down=hip / 33)
        if self.worn(BELOW):
            yield "below", piece(self.worn(BELOW), x=46)

    def weapon(self):
        return self.things.get("right") or self.things.get("left")

    def bust(self, artist):
        """Head and shoulders, with weapon or wings behind them."""
        _, _, aside, under, _, _, limbs, *_ = BUILDS[self.build]
        body, size = dict(self.body(artist)), min(1.1, 28.5 / (aside + 12 * limbs))
        parts = []
        if back := self.things.get("back"):
            parts.append(artist.symbol(f"{back.symbol}@32/43/0.86"))
        if weapon := self.weapon():
            is_tall = not weapon.grip.points and weapon.grip.size > .45
            parts.append(artist.symbol(f"{weapon.symbol}@{'54/36/0.8' if is_tall else '50/28/0.74'}"))
        parts.append(f'<g transform="translate({32 - 32 * size} {49 - 8 * size}) scale({size})">'
                     f'<g transform="translate({64 - aside} {under - 4}) scale(-1 1)">{body["limb"]}</g>{body["torso"]}'
                     f'<g transform="translate({aside} {under - 4})">{body["limb"]}</g></g>')
        parts.append(f'<g transform="translate(3.4 0.4) scale(0.9)">{self.head(artist)}</g>')
        return "".join(parts)

    def whole(self, artist, changed={}):
        """Stands at 0/0, put together as FlatFigure.cpp does it in fights."""
        hip, neck, aside, under, _, _, limbs, *_ = BUILDS[self.build]
        body, sink = dict(self.body(artist)), math.radians(REST)
        hand = aside + 24 * limbs * math.sin(sink), under - neck + 24 * limbs * math.cos(sink)
        parts = [f'<ellipse cx="4" cy="1" rx="32" ry="9" fill="{ink.INK}" fill-opacity="0.4" stroke="none"/>']

        def put(drawing, x, y, across=1, joint=(32, 10), size=1.0, turn=0):
            parts.append(f'<g transform="translate({x:.1f} {y:.1f}) scale({across * size:.3f} {size:.3f}) '
                         f'rotate({turn}) translate({-joint[0]} {-joint[1]})">{drawing}</g>')

        def put_thing(place, across):
            if thing := self.things.get(place):
                if thing.name != "gauntlet":
                    put(artist.symbol(thing.symbol.replace("daggers", "sword")), across * hand[0], hand[1],
                        joint=thing.grip[:2], size=thing.grip.size / 64 / UNIT, turn=thing.turn)

        if back := self.things.get("back"):
            put(artist.symbol(back.symbol), 0, -neck, joint=(32, 22), size=(76 + 1.9 * aside) / 84)
        put(body["limb"], -aside, under - neck, across=-1, joint=(32, 12))
        if "below" in body:
            put(body["below"], 0, -hip, joint=(46, 10))
        if "leg" in body:
            for step in (-1, 1):
                put(body["leg"], step * (3 + .3 * aside), step - hip)
        put(body["torso"], 0, -neck, joint=(32, 8))
        put_thing("left", -1)
        put(self.head(artist, changed=changed), 1, -neck - 18, joint=(32, 38), size=1.125)
        put_thing("right", 1)
        put(body["limb"], aside, under - neck, joint=(32, 12))
        return "".join(parts)

    def banner(self, artist, asleep=False):
        """The whole figure, for offers and events: all are about as large."""
        side = BUILDS[self.build][1] + 90
        figure = self.whole(artist, BLINKING) + artist.symbol(f"dreams@46/{44 - side}/0.7") if asleep else self.whole(artist)
        return ink.document(ink.lit(figure), 320, 320, f"{-side / 2} {12 - side} {side} {side}")

    def seen_things(self):
        """The things that are drawn by themselves; gauntlets are part of the arms."""
        return [thing for thing in self.things.values() if thing.name != "gauntlet"]

    def looks(self):
        """What the game reads, a member a line."""
        key = self.name.lower()
        hip, neck, aside, under, *_ = BUILDS[self.build]
        looks = {"$type": "FigureLook", "magic": light(ink.colour(self.clothes, {})), "size": self.size,
                 "hip": round(hip * UNIT, 3), "neck": round(neck * UNIT, 3),
                 "shoulder": [round(aside * UNIT, 3), round(-under * UNIT, 3)],
                 "arm": round(24 * BUILDS[self.build][6] * UNIT, 3),
                 "head": f"Drawn/figure_{key}", "headBehind": f"Drawn/figure_{key}_behind",
                 "torso": f"Drawn/figure_{key}_torso", "torsoBehind": f"Drawn/figure_{key}_torso_behind",
                 "limb": f"Drawn/figure_{key}_limb"}
        for member, parts in FACES.items():
            if self.has(parts):
                looks[member] = f"Drawn/figure_{key}_{member[4:].lower()}"
        if self.has_legs():
            looks["leg"] = f"Drawn/figure_{key}_leg"
        if self.worn(BELOW):
            looks["below"] = f"Drawn/figure_{key}_below"
        looks |= {thing.place: thing.look() for thing in self.seen_things()}
        return "{\n" + ",\n".join(f" {json.dumps(key)}: {json.dumps(value)}" for key, value in looks.items()) + "\n}\n"


def head_picture(drawing):
    return ink.cut(drawing, -ROOM, -ROOM, 64 + 2 * ROOM, 64 + 2 * ROOM)


def read():
    figures = {}
    for line in read_lines(HERE / "figures.txt"):
        figure = Figure([field.strip() for field in line.split("|")], figures)
        figures[figure.name] = figure
    return figures


def races():
    """Hero or boss -> race."""
    found = {}
    for table in ("ConfigHero", "ConfigBoss"):
        head, *rows = [line.split("\t") for line in read_text(GENERATED / "Configs" / "Share" / f"{table}.tsv").splitlines()]
        found |= {row[head.index("name")]: row[head.index("races")] for row in rows}
    return found


def pictures(artist):
    """(name, SVG file) of everything that shows heroes."""
    figures, race, things = read(), races(), {}
    for name, figure in figures.items():
        ground = GROUNDS[race.get(name) or race[figure.like]]
        portrait = ink.lit(artist.symbol(f"panel:{ground}") + figure.bust(artist))
        yield name, ink.document(portrait)
        yield f"banner_{name}", figure.banner(artist)
        if name in ASLEEP:
            yield f"asleep_{name}", figure.banner(artist, asleep=True)
        yield f"face_{name}", ink.document(ink.lit(figure.bust(artist)), 176, 124, "-12 -2 88 62")
        yield f"figure_{name}", head_picture(figure.head(artist))
        yield f"figure_{name}_behind", head_picture(figure.head(artist, behind=True))
        for member, parts in FACES.items():
            if figure.has(parts):
                yield f"figure_{name}_{member[4:].lower()}", head_picture(figure.head(artist, changed=parts))
        for part, drawing in figure.body(artist):
            yield f"figure_{name}_{part}", ink.cut(drawing, *PARTS[part])
        if name != figure.like and name not in race:  # a skin
            yield f"{name}_frame", ink.document(portrait + ink.shape("legendary|4 r 4 4 56 56 6", {}))
        things |= {thing.file: thing for thing in figure.seen_things()}
    for use, name in BANNERS.items():
        yield use, figures[name].banner(artist)
    for file, thing in things.items():
        yield file, thing.picture(artist)
