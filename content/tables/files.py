"""Checks the files that are written by hand and read by the game itself: dialogs, goods, translations and so on."""
import re

from pictures import figures, places
from pictures.compose import read_list, read_skills
from sources import (GENERATED, HANDMADE, HERE, find_files, placeholders, read_code, read_json, read_lines, read_text,
                     shown, words_of_code)

from .items import CURRENCIES, STACKS

# How dialogs and the like name things. Some buttons of the tutorial get their names from code, but these don't begin
# with btn.
NAMES = {"text": r'"((?:UI|TUT)_[A-Z0-9_]+)"', "sound": r'"((?:SFX|Music)_\w+)"',
         "picture": r'"(?:picture|icon)": "(?:[^"$]*/)?([^"$/]+)"', "button": r'"nameFocusObject": "(btn\w+)"',
         "look": r'"(?:look|frame)": "(\w+)', "colour or size": r'"\$(\w+)"(?!:)',
         "colour": r'"(#(?!(?:[\dA-Fa-f]{2}){3,4}")[^"]*)"'}
# Columns of tables that name a picture.
PICTURES = ("icon", "iconName", "avatar", "imgName", "bannerName", "bgName")
# What files of a kind begin with.
MAGIC = {".png": b"\x89PNG", ".jpg": b"\xff\xd8", ".svg": b"<", ".wav": b"RIFF", ".ogg": b"OggS", ".json": b"",
         ".tsv": b""}


def check(book):
    files = {}
    for path in find_files(HANDMADE, "**/*.json"):
        with book.noting_faults():
            files[path] = read_json(path)
    check_names(book, files)
    check_goods(book, {path.name: file for path, file in files.items()})
    for name in read_lines(HANDMADE / "ComputerPlayers.txt"):
        book.check(not re.search(r"[,;\t]", name), f"ComputerPlayers.txt needs a line for each name, unlike {name!r}")
    outdated = set()
    for path in find_files(HANDMADE / "Texts", "*.tsv"):
        with book.noting_faults():
            outdated |= check_translations(book, path)
    if outdated:
        book.doubts.append(f"texts that need a new translation: {len(outdated)}. tools/translations lists them")
    for path in find_files(HANDMADE / "Tutorial" / "MainStep"):
        book.check(path not in files or str(files[path]["id"]) == path.stem,
                   f"{shown(path)} has another id than its name says")
    for folder in ("Pictures", "Sounds"):
        places = {path.stem.lower(): HANDMADE / path.relative_to(GENERATED).parent
                  for path in find_files(GENERATED / folder)}
        for path in find_files(HANDMADE / folder):
            place = places.get(path.stem.lower(), path.parent)
            book.check(path.parent == place, f"{shown(path)} only replaces the generated file if it is in {shown(place)}")
            book.check(path.suffix in MAGIC, f"{shown(path)}: the game can't read {path.suffix} files")
            start = MAGIC.get(path.suffix, b"")
            with path.open("rb") as file:
                is_whole = file.read(len(start)) == start
            if path.suffix == ".svg":
                is_whole &= read_text(path).rstrip().endswith("</svg>")
            book.check(is_whole, f"{shown(path)} is damaged, or isn't a {path.suffix} file")


def names_in(folder):
    return {path.stem for made in (HANDMADE, GENERATED) for path in find_files(made / folder)}


def check_names(book, files):
    # Sounds and pictures that are new will be made after the tables.
    new_sounds = re.findall(r"\w+", read_text(HERE / "sounds" / "effects.py"))
    looks = figures.read()
    new_pictures = [*looks, *(f"banner_{name}" for name in looks),
                    *(f"{kind}_{arena}" for arena in names_in("Arenas") for kind in ("arena", "map")),
                    *(name for name, _ in places.read()), *read_text(HERE / "pictures" / "errands.txt").split(),
                    *(name for name, _ in read_list(HERE / "pictures" / "pictures.txt"))]
    texts = {path: read_text(path) for path in files}
    known = {"text": {term.rpartition("/")[2] for term in book.texts},
             "sound": names_in("Sounds").union(new_sounds), "picture": names_in("Pictures").union(new_pictures),
             "button": {name for text in texts.values() for name in re.findall(r'btn\w+(?=")', text)}}
    pictures = {name.lower() for name in known["picture"]}
    for table, rows in book.rows.items():
        names = [row[column] for row in rows for column in PICTURES if column in row]
        if table in ("ConfigBountyQuestName", "ConfigFriendExploreQuest"):
            names = [row.get("questName", row.get("name")) for row in rows]
        if table == "ConfigMatrixGameMode":
            names += ["ground_" + row["plane"] for row in rows]
        if table == "ConfigElderTreeSkill":
            names = re.findall(r'"imgName":"(\w+)"', str(rows))
        for name in names:
            book.check(not name or name.lower() in pictures,
                       f"{table} shows {name!r}, but nothing in content/pictures is called so")
    skills = [name for hero in book.rows["ConfigHero"] for name in hero["abilityList"].split("|")]
    items = [f"signature_{hero}" for hero, tale in book.tales.items() if "item" in tale]
    pictures.update(name.lower() for name, _ in read_skills(HERE / "pictures" / "skills.txt"))
    for name in skills + items:
        book.check(name.lower() in pictures, f"content/pictures/skills.txt has no picture for {name}")
    theme = re.findall(r'"(\w+)":', read_text(HANDMADE / "Dialogs" / "Theme.json"))
    known |= {"look": {*theme, *(path.stem for path in texts)}, "colour or size": theme, "colour": ()}
    for path, text in texts.items():
        for number, line in enumerate(text.splitlines(), 1):
            for kind, pattern in NAMES.items():
                for name in re.findall(pattern, line):
                    book.check(name in known[kind], f"{shown(path)}, line {number}: no {kind} is called {name}")
    for item in {*CURRENCIES, *STACKS.split()} - words_of_code():
        book.check(False, f"the game knows no item {item!r}")
    for path, text in read_code().items():
        for number, line in enumerate(text.splitlines(), 1):
            for name in re.findall(r'"(?:[^"]*/)?(UI_\w*[^\W_])"', line.partition("//")[0]):
                book.check(name in known["text"], f"{shown(path)}, line {number}: no text is called {name}")


def check_goods(book, files):
    for store, goods in files.get("Stores.json", {}).items():
        for good in goods:
            item, price = good.get("itemId"), good.get("price", 0)
            book.named.append((f"Stores.json, {store},", item))
            book.check(isinstance(price, int) and price > 0,
                       f"Stores.json, {store}: {item!r} needs a whole number as its price, not {price!r}")
            book.check(0 <= good.get("saleOff", 0) < 1, f"Stores.json, {store}: {item!r} has a saleOff above 1")
    for name, bundle in files.get("Bundles.json", {}).items():
        book.named += [(f"Bundles.json, {name},", item) for item in bundle["contents"] if item != "vipExp"]
    for card in book.rows["ConfigMonthlyCard"]:
        for gift in (card["firstReward"], card["dailyReward"]):
            book.check(gift in files.get("Bundles.json", {gift}), f"Bundles.json doesn't say what {gift!r} brings")
    player = files.get("NewPlayer.json", {})
    book.named += [("NewPlayer.json", item) for item in [*player.get("items", ()), *player.get("currencies", ())]]


def check_translations(book, path):
    """Returns the keys of texts that have to be translated anew."""
    known, name = {}, shown(path)
    for number, line in enumerate(read_text(path).splitlines(), 1):
        cells = line.split("\t")
        place = f"{name}, line {number}"
        # A spreadsheet puts quotes around hundreds of texts, so this ends with the first.
        assert len(cells) == 3 and not any(re.fullmatch('".*"', cell) for cell in cells), \
            f"{place} needs a key, the translation and the English text, with tabs between them and no quotes"
        key, text, english = cells
        assert not re.search("[\ufffd\u0080-\u009f]|Ã.|â€", text), f"{place} was saved in a wrong encoding: {text}"
        book.check(key not in known, f"{place}: {key} has another translation above")
        book.check(text.strip() or not english.strip(), f"{place}: {key} has no translation")
        book.check(not re.search(r"[{<\\]", text + english) or placeholders(text) == placeholders(english),
                   f"{place}: {text!r} doesn't have the same placeholders as {english!r}")
        # The Arabic title font draws a second mark beside its letter.
        book.check(not re.search("[\u064b-\u0650]\u0651|\u0651[\u064b-\u0650]", text),
                   f"{place}: {text!r} has two marks on one letter, and needs only one of them")
        known[key] = english
    return {key for key, text in book.texts.items() if known.get(key) != text}
