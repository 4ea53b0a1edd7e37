"""Proposes enemies for fights that have none in enemies.txt yet."""
import random
from bisect import bisect_left
from collections import Counter

from .enemies import RANKS
from .heroes import HERE, RARITIES
from .strength import STEPS, power, stage_level, step_for, strength

# Percent of the fights between random teams that those with a hero win: `tools/journey heroes` writes them.
VICTORIES = dict(line.split() for line in (HERE / "recorded" / "victories.txt").read_text().splitlines())


def victories(row):
    return int(VICTORIES.get(row["name"], 50))


def worth(row, level, *rank):
    """Returns the power of a hero, raised or lowered by how many fights his skills win. The higher his level, the more
    these count."""
    won = victories(row)
    return power(row, level, *rank) * (won / (100 - won)) ** (level / 200)


def choose(book, races, level, places):
    """A hero's row for each place: 0 for one in front, 1 for one behind. Each goes to the hero who has least in common
    with those before him, because six of a race or four of a class are worth far more than their power says. His skills
    also have to make up for theirs, so that together they win about as much as their power says."""
    finest = sum(level > step for step in (5, 25, 80))
    free = [row for row in book.rows["ConfigHero"]
            if row["name"] != "SuperMech" and RARITIES.index(row["rarity"]) <= finest]
    random.shuffle(free)  # decides between heroes who fit equally well
    chosen = []
    for place in places:
        kin = Counter(trait for row in chosen for trait in (row["races"], row["classes"]))
        ahead = sum(victories(row) - 50 for row in chosen)
        # Heroes of other races only fill the gaps.
        chosen.append(min(free, key=lambda row: (row["races"] not in races, row["rangeType"] != place,
                                                 kin[row["races"]] + kin[row["classes"]],
                                                 abs(ahead + victories(row) - 50) > 10)))
        free.remove(chosen[-1])
    return chosen


def propose(book, races, position, size, factor=1):
    """A squad as enemies.txt has it. Its heroes rise one after another until together they are so many times as strong
    as usual heroes at a position of the campaign. Of a size of 3.5, three stand there, as strong as three and a half:
    squads that grow by one hero at a time grow evenly stronger."""
    level, count = stage_level(position), int(size)
    front = min(3, (count + 1) // 2)
    rows = choose(book, races, level, [0] * front + [1] * (count - front))

    def ranks(steps):
        return [(steps + turn) // count for turn in range(count)]
    steps = bisect_left(range((len(STEPS) - 1) * count), factor * size * strength(position),
                        lo=STEPS.index(step_for(level)) * count,
                        key=lambda steps: sum(worth(row, level, *STEPS[rank]) for row, rank in zip(rows, ranks(steps))))
    lowest = steps // count
    names = [row["name"] + "+" * (rank - lowest) for row, rank in zip(rows, ranks(steps))]
    return f"{level:>3} {RANKS[lowest]:<10} {' '.join(names[:front])} | {' '.join(names[front:])}"
