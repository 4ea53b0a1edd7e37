"""The chest on the menu, which fills up while the player is away. It is the treasure of the card that it opens."""
import re

from sources import HANDMADE, read_text

SUNK = [160, 84, 56, 28, 0]  # how deep its treasure lies, from the empty chest to the full one


def read():
    """(name, SVG file) of each state. Comments in the treasure's file say where its layers begin."""
    treasure = read_text(HANDMADE / "Pictures" / "Theme" / "treasure.svg")
    chest, heap, box, spilt = re.split("<!-- heap -->|<!-- box -->|<!-- spilt -->", treasure.replace("</svg>", ""))
    for state, depth in enumerate(SUNK):
        yield f"idle_chest_{state}", (f'{chest}<g transform="translate(0 {depth})">{heap}</g>{box}'
                                      f'{"" if depth else spilt}</svg>\n')
