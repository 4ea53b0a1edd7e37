"""The numbers by which players' records, stores and servers know things. They never change: ids.txt keeps them."""
from changes import git
from sources import HERE, read_lines, read_text, write_text

PATH = HERE / "tables" / "recorded" / "ids.txt"
TAKE_OUT = "take this line out of content/tables/recorded/ids.txt:"
OWNED = ("hero", "skin", "gear", "artifact", "picture", "frame", "emote")  # what players keep for good


class Ids:
    def __init__(self, check):
        self.check = check
        self.numbers = {}  # kind -> name -> number
        self.used = set()  # (kind, name) of everything that isn't gone
        for line in read_lines(PATH):
            kind, number, name = line.split(" ", 2)
            self.numbers.setdefault(kind, {})[name] = int(number)

    def of(self, kind, name, number=None):
        """Returns the number of a thing. A new one gets the next number, or the one that is given: its place in a list,
        for example. So a thing whose place counts can't move."""
        while (kind, name) in self.used:  # a second daily quest for battles, for example
            name += " again"
        self.used.add((kind, name))
        known = self.numbers.setdefault(kind, {})
        if name not in known:
            known[name] = max(known.values(), default=0) + 1 if number is None else number
        self.check(number in (None, known[name]), f"the {kind} {name} has to stay number {known[name]}, because "
                   "players' records know it by that. New ones go below all others")
        self.check(number is not None or list(known.values()).count(known[name]) == 1, "content/tables/recorded/ids.txt has "
                   f"two lines with {kind} {known[name]}: take out the one that players don't know yet")
        return known[name]

    def check_kept(self):
        """Checks that players keep what they have, once everything has its number."""
        committed = git("show", "HEAD:./tables/recorded/ids.txt").splitlines()
        for line in committed:
            kind, number, name = line.split(" ", 2)
            known = self.numbers.get(kind, {})
            # Of two things that got the same number in two branches, one gets another number, but keeps its name.
            self.check(kind == "#" or int(number) in known.values() and (kind not in OWNED or name in known),
                       f"content/tables/recorded/ids.txt has to keep this line, because players' records go by it: {line}")
        for kind in OWNED:
            for name, number in self.numbers[kind].items():
                line = f"{kind} {number} {name}"
                self.check((kind, name) in self.used, f"players have the {kind} {name}, so it can't go, nor get "
                           "another name here. What players read is in the texts" if line in committed else
                           f"the {kind} {name} is gone. If only you have tried it, {TAKE_OUT} {line}")

    def save(self):
        about = [line for line in read_text(PATH).splitlines() if line.startswith("#")]
        lines = [f"{kind} {number} {name}" for kind, names in self.numbers.items() for name, number in names.items()]
        write_text(PATH, "\n".join(about + lines) + "\n")
