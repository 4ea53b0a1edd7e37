"""Checks the files that are written by hand and read by the game itself: designs, goods and translations."""
import json
import re

from pictures.compose import read_list
from sources import read_text

# How designs name things. Some buttons of the tutorial get their names from code, but these don't begin with btn.
NAMES = {"text": r'"((?:UI|TUT)_[A-Z0-9_]+)"', "sound": r'"((?:SFX|Music)_\w+)"',
         "picture": r'"(?:picture|icon)": "(?:[^"$]*/)?([^"$/]+)"', "button": r'"nameFocusObject": "(btn\w+)"'}


def check(book, content):
    check_designs(book, content)
    check_goods(book, content)
    check_translations(book, content / "Texts")


def check_designs(book, content):
    screens, others = ([path for folder in folders for path in (content / folder).rglob("*.json")]
                       for folders in (("Dialogs", "Widgets"), ("Arenas", "Tutorial")))
    # Sounds and pictures that are new will be made after the tables.
    new_sounds = re.findall(r"\w+", read_text(content / "make-sounds"))
    new_pictures = [name for name, _ in read_list(content / "pictures" / "pictures.txt")]
    known = {"text": {term.rpartition("/")[2] for term in book.texts},
             "sound": {path.stem for path in (content / "Sounds").iterdir()}.union(new_sounds),
             "picture": {path.stem for path in (content / "Pictures").rglob("*.*")}.union(new_pictures),
             "button": {name for path in screens for name in re.findall(r"btn\w+", read_text(path))}}
    for path in screens + others:
        for number, line in enumerate(read_text(path).splitlines(), 1):
            for kind, pattern in NAMES.items():
                for name in re.findall(pattern, line):
                    book.check(name in known[kind],
                               f"{path.relative_to(content.parent)}, line {number}: no {kind} is called {name}")


def check_goods(book, content):
    def load(name):
        try:
            return json.loads(read_text(content / name))
        except ValueError as fault:
            book.faults.append(f"{name}: {fault}")
            return {}

    for store, goods in load("Stores.json").items():
        for good in goods:
            book.named.append((f"Stores.json, {store},", good["itemId"]))
            book.check(int(good["price"]) > 0, f"Stores.json, {store}: {good['itemId']} costs {good['price']}")
    for name, bundle in load("Bundles.json").items():
        book.named += [(f"Bundles.json, {name},", item) for item in bundle["contents"] if item != "vipExp"]
    book.named += [("NewPlayer.json", item) for item in load("NewPlayer.json").get("items", ())]


def check_translations(book, texts):
    for path in sorted(set(texts.glob("*.tsv")) - {texts / "English.tsv"}):
        try:
            lines = read_text(path).splitlines()
        except UnicodeDecodeError:
            book.faults.append(f"{path.name} isn't saved as UTF-8: choose that in your editor")
            continue
        for number, line in enumerate(lines, 1):
            cells = line.split("\t")
            if len(cells) != 3 or any(re.fullmatch('".*"', cell) for cell in cells):
                book.faults.append(f"{path.name}, line {number} needs a key, the translation and the English text, "
                                   "with a tab between them and no quotes around them")
                break  # a spreadsheet puts quotes around hundreds
