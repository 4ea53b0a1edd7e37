"""What figures hold, and what they carry on their backs."""
import math
from typing import NamedTuple

from pictures import ink

ROOM = 10  # around the field of 64 x 64, for what is turned or stands out
SIDE = 64 + 2 * ROOM


class Grip(NamedTuple):
    x: float  # where the hand is in the symbol
    y: float
    size: float  # a figure being 1 high
    at: float = 0  # which way the thing points in the right hand of a resting arm, in degrees from upwards,
    points: float = 0  # and in the symbol
    follows: float = 0  # how much of the arm's turning it does: little, or it would cover the face


GRIPS = {name: Grip(*grip) for name, grip in {
    "sword": (16, 48, .6, 32, 45, .25), "axe": (25, 45, .62, 18, 28, .25), "hammer": (22, 52, .6, 20, 31, .25),
    "wand": (16, 49, .5, 40, 45, .25), "wrench": (18, 50, .5, 40, 40, .25), "spade": (36, 18, .54, 36, 217, .25),
    "bone": (16, 36, .44, 40, 60, .25), "daggers": (16, 48, .44, 50, 45, .5), "boomerang": (12, 14, .46, 85, 135, .5),
    "hook": (32, 12, .4, 24, 180, .25), "gun": (17, 46, .46, 146, 57, 1), "rocket": (22, 44, .44, 140, 45, 1),
    "fork": (32, 44, .66, 18), "greatsword": (32, 62, .76, 14, 0, .25), "greataxe": (32, 50, .66, 16, 0, .25),
    "mace": (32, 50, .64, 12, 0, .25), "spear": (32, 44, .76, 14), "rod": (32, 40, .74, 20, 0, .25),
    "longstaff": (32, 48, .68, 20), "greatstaff": (32, 48, .66, 19),
    "skullstaff": (32, 48, .62, 18), "crook": (32, 46, .72, 4), "cane": (32, 14, .46, 6), "longbow": (41, 32, .6, 24),
    "greatbow": (42, 32, .58, 26), "lyre": (18, 42, .42, 8), "flask": (32, 8, .3), "potion": (32, 8, .28),
    "lantern": (32, 6, .34), "bag": (32, 10, .3), "bell": (32, 6, .3), "bomb": (31, 18, .28), "candle": (12, 56, .32),
    "flame": (26, 57, .34), "mug": (52, 36, .26), "teacup": (54, 37, .24),
    "star": (32, 32, .34), "book": (32, 32, .26), "jar": (32, 32, .22), "scroll": (32, 32, .22), "cannon": (32, 32, .4),
    "shell": (32, 32, .32), "drum": (32, 32, .3), "gate": (32, 32, .52), "roundshield": (32, 32, .42),
}.items()}
OTHERS = Grip(32, 32, .34)


class Thing:
    """In the "right" hand, the "left" one or on the "back"."""

    def __init__(self, place, symbol):
        self.place, self.symbol = place, symbol
        self.name = symbol.partition(":")[0]
        self.grip = GRIPS.get(self.name, OTHERS)
        self.turn = {"right": self.grip.at, "left": -self.grip.at, "back": self.grip.points}[place] - self.grip.points
        self.file = f"thing_{symbol.replace(':', '_')}{'_left' if self.turn and place == 'left' else ''}"

    def look(self):
        """What the game reads."""
        picture = f"Drawn/{self.file}"
        if self.place == "back":
            return picture
        angle, x, y = math.radians(self.turn), self.grip.x - 32, self.grip.y - 32
        x, y = x * math.cos(angle) - y * math.sin(angle), x * math.sin(angle) + y * math.cos(angle)
        look = {"picture": picture, "grip": [round(.5 + x / SIDE, 3), round(.5 - y / SIDE, 3)],
                "size": round(self.grip.size * SIDE / 64, 3)}
        return look | ({"follows": self.grip.follows} if self.grip.follows and self.place == "right" else {})

    def picture(self, artist):
        symbol = self.symbol.replace("daggers", "sword")  # one is enough
        return ink.cut(f'<g transform="rotate({self.turn} 32 32)">{artist.symbol(symbol)}</g>', -ROOM, -ROOM, SIDE, SIDE)
