"""The numbers by which players' records, stores and servers know things. They never change: ids.txt keeps them."""
from changes import git
from sources import HERE, read_lines, read_text, write_text

PATH = HERE / "tables" / "recorded" / "ids.txt"


class Ids:
    def __init__(self, check):
        self.check = check
        self.numbers = {}  # kind -> name -> number
        self.used = set()  # (kind, name) of everything that isn't gone
        self.moved = set()  # kinds whose places have changed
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
        if number not in (None, known[name]) and kind not in self.moved:
            self.moved.add(kind)  # one message is enough, because those that follow have moved, too
            self.check(False, f"the {kind.replace('-', ' ')} {name} has to stay number {known[name]}, because players' "
                       "records know it by that. New ones go below all others")
        self.check(number is not None or list(known.values()).count(known[name]) == 1,
                   f"content/tables/recorded/ids.txt has two lines with {kind} {known[name]}: take out the one that "
                   "players don't know yet")
        return known[name] if number is None else number

    def lines(self):
        return [f"{kind} {number} {name}" for kind, names in self.numbers.items() for name, number in names.items()]

    def check_kept(self):
        """Checks that no line of the last commit has changed or gone, once everything has its number. A merge can bring
        two lines with the same number: then one of them may go."""
        before = [line for line in git("show", "HEAD:./tables/recorded/ids.txt").splitlines() if line[0] != "#"]
        now = self.lines()
        kept = {tuple(line.split(" ")[:2]) for line in before if line in now}
        heroes = {f"hero {self.numbers[kind][name]}": name for kind, name in self.used if kind == "hero"}
        for line in before:
            number, name = line.rsplit(" ", 1)
            self.check(tuple(line.split(" ")[:2]) in kept, "content/tables/recorded/ids.txt has to keep this line, "
                       f"because players' records go by it. Put it back: {line}")
            self.check(heroes.get(number, name) == name, f"{heroes.get(number)} needs another number, because players' "
                       f"records know {name} by this one. To show another name, write {name} (Name) in hero-texts.txt")

    def save(self):
        about = [line for line in read_text(PATH).splitlines() if line.startswith("#")]
        write_text(PATH, "\n".join(about + self.lines()) + "\n")
