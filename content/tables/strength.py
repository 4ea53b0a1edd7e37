"""How strong a hero or a formation is: the game's own formulas, to put fights in order."""
from .progress import CAPS, level_factor

MULTIPLIERS = [(1, 1, 1), (1.4252, 2.0488675, 2.9708579), (4.456287, 5.4589515, 6.6701946),
               (7.876833, 8.492801, 9.145898), (10.47754, 11.315743, 12.164424),
               (13.413305, 14.2945595, 15.152232, 16.061367, 17.02505)]
STEPS = [(tier, division) for tier, caps in enumerate(CAPS.values()) for division in range(len(caps))]


def step_for(level):
    """The lowest tier and division that may have this level."""
    for tier, caps in enumerate(CAPS.values()):
        for division, cap in enumerate(caps):
            if level <= cap:
                return tier, division
    raise ValueError(f"no hero reaches level {level}")


def stage_level(position):
    """Level of usual enemies at a position in the order of play, counted from 0."""
    return 1 + round(position / 3)


def strength(position):
    """The power of a usual hero there, as enemies have him, and players who come that far."""
    return 1470 * (1 + position / 30) ** 1.33


def power(hero, level, tier, division):
    """hero is a row of the hero table."""
    grown = MULTIPLIERS[tier][division] * level_factor(level)
    return round(grown * (hero["atkDamage"] * 3.7 + hero["maxHP"] * 0.2 + hero["defense"] * 3.7)
                 + hero["atkSpeed"] * 100 + hero["recovery"] * 4.8 + hero["critRate"] * 74
                 + (hero["lifeLeech"] + hero["evasion"]) * 38
                 + (hero["physicResist"] + hero["magicResist"]) * 45)
