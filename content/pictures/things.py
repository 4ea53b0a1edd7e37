"""What figures hold, and what they carry on their backs."""
import math
from typing import NamedTuple

from pictures import ink

ROOM = 10  # around the field of 64 x 64, for what is turned or stands out
SIDE = 64 + 2 * ROOM


class Grip(NamedTuple):
    x: float  # where the hand is in the symbol
    y: float
    points: float  # which way the thing points there, in degrees from upwards,
    at: float  # and in the right hand of a resting arm
    follows: float  # how much of the arm's turning it does
    size: float  # a figure being 1 high


GRIPS = {name: Grip(*grip) for name, grip in {
    "sword": (16, 48, 45, 32, .7, .5), "axe": (25, 45, 28, 26, .7, .52), "hammer": (22, 52, 31, 20, .7, .5),
    "wand": (16, 49, 45, 40, .5, .42), "wrench": (18, 50, 40, 40, .5, .42), "spade": (36, 18, 217, 36, .5, .46),
    "bone": (16, 36, 60, 40, .5, .36), "daggers": (16, 48, 45, 50, .5, .36), "boomerang": (12, 14, 135, 85, .5, .38),
    "hook": (32, 12, 180, 24, .5, .4), "gun": (17, 46, 57, 146, 1, .46), "rocket": (22, 44, 45, 140, 1, .44),
    "fork": (32, 44, 0, 22, .7, .66), "greatsword": (32, 62, 0, 14, .7, .66), "greataxe": (32, 50, 0, 10, .7, .56),
    "mace": (32, 50, 0, 12, .7, .56), "spear": (32, 44, 0, 14, .7, .76), "rod": (32, 40, 0, 20, .7, .74),
    "longstaff": (32, 48, 0, 20, 0, .68), "greatstaff": (32, 48, 0, 23, 0, .66), "skullstaff": (32, 48, 0, 22, 0, .64),
    "crook": (32, 46, 0, 4, 0, .72), "cane": (32, 14, 0, 6, 0, .46),
    "longbow": (41, 32, 0, 24, 0, .52), "greatbow": (42, 32, 0, 26, 0, .58), "lyre": (18, 42, 0, 8, 0, .42),
    "flask": (32, 8, 0, 0, 0, .3), "potion": (32, 8, 0, 0, 0, .28), "lantern": (32, 6, 0, 0, 0, .34), "bag": (32, 10, 0, 0, 0, .3),
    "bell": (32, 6, 0, 0, 0, .3), "bomb": (31, 18, 0, 0, 0, .28), "candle": (12, 56, 0, 0, 0, .32), "flame": (26, 57, 0, 0, 0, .34),
    "mug": (52, 36, 0, 0, 0, .26), "teacup": (54, 37, 0, 0, 0, .24),
}.items()}
# All others hang upright from their middle.
SIZES = {"star": .28, "book": .26, "jar": .22, "scroll": .22, "cannon": .4, "shell": .32, "drum": .3, "gate": .52,
         "roundshield": .42}


class Thing:
    """In the "right" hand, the "left" one or on the "back"."""

    def __init__(self, place, symbol):
        self.place, self.symbol = place, symbol
        self.name = symbol.partition(":")[0]
        self.grip = GRIPS.get(self.name) if place != "back" else None
        self.turn = ((-1 if place == "left" else 1) * self.grip.at - self.grip.points) if self.grip else 0
        self.file = f"thing_{symbol.replace(':', '_')}{'_left' if self.grip and place == 'left' else ''}"

    def look(self):
        """What the game reads."""
        picture = f"Drawn/{self.file}"
        if self.place == "back":
            return picture
        if not self.grip:
            return {"picture": picture, "grip": [.5, .5], "size": size(SIZES.get(self.name, .34))}
        angle, x, y = math.radians(self.turn), self.grip.x - 32, self.grip.y - 32
        x, y = x * math.cos(angle) - y * math.sin(angle), x * math.sin(angle) + y * math.cos(angle)
        look = {"picture": picture, "grip": [round(.5 + x / SIDE, 3), round(.5 - y / SIDE, 3)], "size": size(self.grip.size)}
        return look | ({"follows": self.grip.follows} if self.grip.follows and self.place == "right" else {})

    def picture(self, artist):
        symbol = self.symbol.replace("daggers", "sword")  # one is enough
        return ink.cut(f'<g transform="rotate({self.turn} 32 32)">{artist.symbol(symbol)}</g>', -ROOM, -ROOM, SIDE, SIDE)


def size(field):
    """Of the whole picture."""
    return round(field * SIDE / 64, 3)
