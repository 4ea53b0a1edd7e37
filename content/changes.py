"""Lists changes that may be slips: numbers that are suddenly much larger or smaller, and texts without their {0}."""
import re
import sys

FACTOR = 5
MOST_SHOWN = 20


def numbers(part, *names):
    """All numbers of a table row or an asset, by the names that lead to them."""
    if isinstance(part, list):
        part = dict(enumerate(part))
    if isinstance(part, dict):
        return {place: number for name, inner in part.items() for place, number in numbers(inner, *names, name).items()}
    try:
        return {names: float(str(part).rstrip("$"))}
    except ValueError:
        return {}


def in_numbers(name, old, new):
    before = numbers(old)
    for place, now in numbers(new).items():
        was = before.get(place)
        if was and now and not 1 / FACTOR < now / was < FACTOR:
            yield f"{name}, {place[-1]}: {was:.12g} is now {now:.12g}"


def in_table(table, columns, old, new):
    """Compares the lines of a table, which begin with the id of their row."""
    def amounts(line):  # without the ids of other rows
        return {column.name: cell for column, cell in zip(columns, line.split("\t")) if not column.target}

    before = {line.partition("\t")[0]: line for line in old}
    for line in new:
        row = line.partition("\t")[0]
        if line != before.get(row, line):
            yield from in_numbers(f"{table} {row}", amounts(before[row]), amounts(line))


def in_text(term, old, new):
    for place in re.findall(r"\{\w+\}|</?\w+>?", old):
        if place not in new:
            yield f"{term}: the text no longer has {place}"


def show(found):
    if found:
        more = [f"and {len(found) - MOST_SHOWN} more"] if len(found) > MOST_SHOWN else []
        print("Please check these changes:", *found[:MOST_SHOWN], *more, sep="\n  ", file=sys.stderr)
