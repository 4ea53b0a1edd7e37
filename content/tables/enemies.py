"""The enemies of all fights, as designers have chosen them in enemies.txt, and what these heroes wear."""
from sources import read_text, write_text

from .heroes import HERE, MOST_STARS
from .progress import CAPS
from .strength import STEPS, power, strength

# The names of all STEPS: Common, Rare1, Rare2 and so on.
RANKS = [tier + str(number) * (len(caps) > 1) for tier, caps in CAPS.items() for number in range(1, len(caps) + 1)]


class Enemies:
    """Finds the squad of a fight in enemies.txt: a hero, a level, a tier and a division for each slot."""

    def __init__(self, book, propose=None):
        """`propose` writes the squads that are missing there."""
        self.book, self.propose, self.path = book, propose, HERE / "enemies.txt"
        self.lines = read_text(self.path).splitlines()
        self.last = self.lines[-1]  # the line that was read last: a proposal follows it
        self.unread = {}  # lines by fight
        self.missing, self.lost = [], []  # fights without a line: those that can be proposed, and all others
        for line in self.lines:
            fight, found, _ = line.partition(" = ")
            if found and line[0] != "#":
                book.check(fight.rstrip() not in self.unread, f"enemies.txt has two lines for {fight}")
                self.unread[fight.rstrip()] = line

    def of(self, fight, *plan):
        """`plan` is what `propose` has to know, for fights that designers may add."""
        if fight not in self.unread and plan and self.propose:
            self.unread[fight] = f"{fight:<7} = {self.propose(self.book, *plan)}"
            self.lines.insert(self.lines.index(self.last) + 1, self.unread[fight])
        if fight not in self.unread:
            (self.missing if plan else self.lost).append(fight)
            return {}
        try:
            self.last = self.unread.pop(fight)
            squad = self.read(self.last.partition(" = ")[2])
            if plan:
                self.weigh(fight, squad, *plan)
            return squad
        except (AssertionError, ValueError) as fault:
            self.book.faults.append(f"enemies.txt, {fight}: {fault}")
            return {}

    def read(self, squad):
        """Reads "69 Epic2 Durin Zak | Haze+". An assertion says what is wrong with the text."""
        front, _, behind = map(str.split, squad.partition("|"))
        level, rank = 0, 0
        if front and front[0].isdigit():
            level, name, *front = front
            assert name in RANKS, f"there is no rank {name!r}"
            level, rank = int(level), RANKS.index(name)
        assert front or behind, "has no enemies"
        assert len(front) <= 3 and len(behind) <= 4, "has more than three heroes in front, or more than four behind"
        slots = {}
        for slot, word in (*enumerate(front), *enumerate(behind, 3)):
            name = word.rstrip("+")
            step = rank + len(word) - len(name)
            assert name in self.book.heroes, f"there is no hero {name!r}"
            assert step < len(STEPS), f"no rank is as high as that of {word}"
            slots[slot] = self.book.heroes[name], level, *STEPS[step]
        return slots

    def weigh(self, fight, squad, races, position, size, factor=1):
        """Notes a fight that is much stronger or weaker than usual. The first chapter can't have weaker enemies."""
        rows = {row["id"]: row for row in self.book.rows["ConfigHero"]}
        has = sum(power(rows[hero["id"]], *rest) for hero, *rest in squad.values())
        times = has / (factor * size * strength(position))
        if position > 11 and not 0.75 < times < 1.35:
            self.book.doubts.append(f"enemies.txt, {fight}: {times:.1f} times as strong as planned")

    def problems(self):
        return [f"enemies.txt {what}: {', '.join([*fights][:5])}{' ...' * (len(fights) > 5)}" for what, fights in (
            ("has no lines for some fights. make-tables --propose adds those of new ones", self.missing),
            ("has no lines for some fights. Put them back", self.lost),
            ("has lines for fights that are gone. Take them out", self.unread)) if fights]

    def save(self):
        if self.propose:
            write_text(self.path, "\n".join(self.lines) + "\n")


def formation(squad):
    return ";".join(f"{slot}_{hero['id']}_{level}_{tier}_{division}"
                    for slot, (hero, level, tier, division) in squad.items())


def gear_for(squad):
    """A weapon of the rarity and stars that go with a level, and armour that is better: so the first enemies last a
    while against players who are far ahead."""
    group = {"Knight": 1, "Warrior": 1, "Mech": 1, "Mage": 2, "Warlock": 2, "Assassin": 3, "Ranger": 3}
    gear = []
    for slot, (hero, level, *_) in squad.items():
        worn = {1: min(5, level // 40), 3: min(5, level // 40 + 2)}  # rarity by place
        stars = [min(MOST_STARS[rarity], level // 20) for rarity in worn.values()]
        gear.append(dict(idx=slot, id=";".join(str(place * 10000 + rarity * 1000 + group[hero["clazz"]])
                                               for place, rarity in worn.items()), lv=";".join(map(str, stars))))
    return gear
