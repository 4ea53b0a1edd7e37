"""The skills of the elder tree, from elder-tree.txt, and its levels."""
import pathlib
import re

from skills.parts import say, say_share
from sources import HANDMADE, read_json, read_lines

from .book import js

LINE = re.compile(r"(\d+) +(\w+) +(\d+)(?: +(\d+) x (share )?(\w+) (.+?))? \| (.+?): (.+?)(?: \| (.+))?")
NUMBER = re.compile(r"(share )?(.*?) ?(\w+)")


def values(asset, member):
    """All values that a member has anywhere in an asset."""
    if isinstance(asset, dict):
        return {asset[member]} if member in asset else {v for each in asset.values() for v in values(each, member)}
    return {v for each in asset for v in values(each, member)} if isinstance(asset, list) else set()


def value_of(skill, member):
    found = values(read_json(HANDMADE / f"ElderTree/UI_{skill}.json"), member)
    assert len(found) == 1, f"{skill} in the elder tree has {len(found)} values for {member}"
    return found.pop()


def told(skill, number):
    """What the text tells of a number, such as "+% percent"."""
    is_share, unit, member = NUMBER.fullmatch(number).groups()
    return (say_share if is_share else say)(unit, value_of(skill, member)).said[0]


def write(book):
    tree = {}
    for line in read_lines(pathlib.Path(__file__).parent / "elder-tree.txt"):
        rank, skill, price, times, is_share, member, stat, name, text, numbers = LINE.fullmatch(line).groups()
        book.text(f"ElderTree/UI_{skill}", name)
        book.text(f"ElderTree/UI_{skill}_DESC", text)
        if numbers:
            book.number(f"ElderTree/UI_{skill}_DESC", ", ".join(told(skill, each) for each in numbers.split(", ")))
        amount = 0
        if stat:
            book.text(f"ElderTree/UI_{skill}_STAT", stat)
            amount = round(value_of(skill, member) * (100 if is_share else 1), 3)
        tree.setdefault(rank, []).append(
            dict(id="UI_" + skill, type="stats" if stat else "skill", maxStack=int(times or 1),
                 spRequired=int(price), valuePercent=float(amount), imgName="elder_" + skill.lower()))
    book.check(list(tree) == sorted(tree, key=int), "the ranks in elder-tree.txt don't rise")
    for rank, skills in tree.items():
        stats = sum(skill["type"] == "stats" for skill in skills)
        book.check(len(skills) == 1 if stats else len(skills) in (2, 3),
                   f"rank {rank} of the elder tree has a strange choice of skills")
    book.add("ConfigElderTreeSkill", 1, js(tree))

    total = 0
    for level in range(301):
        need = 100 + 5 * level
        total += need
        book.add("ConfigElderTreeLevel", level, need, total)
