"""The skills of the elder tree, from elder-tree.txt, and its levels."""
import pathlib
import re

from .book import js

LINE = re.compile(r"(\d+) +(\w+) +(\d+)(?: +(\d+) x ([\d.]+) (.+?))? \| (.+?): (.+)")


def write(book):
    tree = {}
    for line in (pathlib.Path(__file__).parent / "elder-tree.txt").read_text().splitlines():
        if not line or line[0] == "#":
            continue
        rank, skill, price, times, value, stat, name, text = LINE.fullmatch(line).groups()
        book.text(f"ElderTree/UI_{skill}", name)
        book.text(f"ElderTree/UI_{skill}_DESC", text)
        if stat:
            book.text(f"ElderTree/UI_{skill}_STAT", stat)
        tree.setdefault(rank, []).append(
            dict(id="UI_" + skill, type="stats" if stat else "skill", maxStack=int(times or 1),
                 spRequired=int(price), valuePercent=float(value or 0), imgName="elder_" + skill.lower()))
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
