"""The English texts of everything in the tables."""
import pathlib
import re

from skills.parts import SIGNATURE_LEVELS, artifacts, numbers, signatures, singles, skills
from sources import HANDMADE, read_json, read_lines

HERE = pathlib.Path(__file__).parent


def read_tales():
    """Name -> what hero-texts.txt tells: shown name, title, story, abilities and signature item."""
    tales = {}
    for line in read_lines(HERE / "hero-texts.txt"):
        if not line[0].isspace():
            name, shown, title = re.fullmatch(r"(\w+)(?: \((.+?)\))?(?: - (.+))?", line).groups()
            tale = tales[name] = dict(shown=shown or name, title=title, abilities=[])
            lines = 0
            continue
        line, lines = line.strip(), lines + 1
        if title and lines == 1:
            tale["story"] = line
            continue
        head, _, levels = line.partition(": ")
        if lines == 4 and not name.startswith("Boss"):
            tale["item"], tale["effect"] = head.split(", ", 1)
        else:
            tale["abilities"].append((head, levels.split(" / ")))
    return tales


def read_terms():
    """(term, text) of every line in texts.txt, which tells its own notation."""
    for line in read_lines(HERE / "texts.txt"):
        yield from spread(*line.split(" = ", 1))


def choices(text):
    """Every {a,b} of the text as (start, end, words). Braces without a comma are places to fill in."""
    found, depth, start, words = [], 0, 0, []
    for place, sign in enumerate(text):
        if sign == "{":
            depth += 1
            if depth == 1:
                start, words = place, [place + 1]
        elif sign == "," and depth == 1:
            words.append(place + 1)
        elif sign == "}":
            depth -= 1
            if depth == 0 and len(words) > 1:
                ends = [word - 1 for word in words[1:]] + [place]
                found.append((start, place + 1, [text[a:b] for a, b in zip(words, ends)]))
    return found


def spread(term, text):
    """One line may stand for many terms; a choice in the text follows that of its length in the term."""
    if not choices(term):
        assert not choices(text), f"{term} does not choose between the words of {text!r}"
        yield term, text
        return
    start, end, names = choices(term)[0]
    match = next((choice for choice in choices(text) if len(choice[2]) == len(names)), None)
    for place, name in enumerate(names):
        shown = text[:match[0]] + match[2][place] + text[match[1]:] if match else text
        yield from spread(term[:start] + name + term[end:], shown)


def ability_key(name):
    return re.sub("(ULTIMATE|ABILITY[123])", r"_\1", name.upper())


def read_chapters():
    return [line.split(" = ") for line in read_lines(HERE / "chapters.txt")]


def write(book):
    for term, text in read_terms():
        book.text(term, text)
    for talk in read_json(HANDMADE / "ComputerPlayerTalk.json").values():
        for line in talk:
            book.text("ComputerPlayerTalk/" + line, line)
    for row in book.rows["ConfigHero"] + book.rows["ConfigBoss"]:
        write_hero(book, row)
    for row in book.rows["ConfigBuffRaceNew"] + book.rows["ConfigBuffClassNew"]:
        for step, name in enumerate(row["buffs"].split(";"), 1):
            book.number(f"BuffDescription/{row['desc']}_{step}", numbers(singles[name]))
    for name, members in artifacts.items():
        for step in (1, 2, 3):
            book.number(f"UI_ZEUS_{name.upper()}_EFFECT_{step}", numbers(members, step))
    for row in book.rows["ConfigGear"]:
        for item in (row["unstackCatalogId"], row["stackCatalogId"]):
            book.text(f"Gear/{item.upper()}_NAME", row["displayName"])
            book.text(f"Gear/{item.upper()}_DESC", row["description"])
    for number, (name, story) in enumerate(read_chapters(), 1):
        book.text(f"World Map/UI_CHAPTER_{number}_NAME", name)
        book.text(f"World Map/UI_CHAPTER_{number}_STORY", story)
    book.check(number == len(book.chapters), f"content/tables/chapters.txt has {number} chapters, but CHAPTERS in "
                                             f"content/tables/campaign.py has {len(book.chapters)}")
    for row in book.rows["ConfigCastleLord"]:
        arena = book.chapters[row["id"] - 1][0]
        book.text(f"CastleLord/UI_CASTLE_NAME_{row['id']}", f"{arena} Keep {row['id']}")


def write_hero(book, row):
    name = row["name"]
    tale = book.tales[name]
    book.text(f"ChessName/UI_HERO_{name.upper()}", tale["shown"])
    if not name.startswith("Boss"):
        book.text(f"ChessName/CHESS_NAME_{row['id']}", tale["shown"])
    # The story is looked up by the name in the table and by the name that is shown.
    for key in {name.upper(), tale["shown"].upper()}:
        book.text(f"Story/UI_{key}_TITLE", tale["title"])
        book.text(f"Story/UI_{key}_STORY", tale["story"])
    names = row["abilityList"].split("|")
    known = tale["abilities"] or book.tales[names[0].removesuffix("Ultimate")]["abilities"]
    book.check(len(names) == len(known), f"{name} has {len(names)} abilities and texts for {len(known)}")
    for ability, (title, levels) in zip(names, known):
        book.check(len(levels) == 3 or row["rarity"] == "Common" or name.startswith("Boss"),
                   f"{title} of {name} has texts for {len(levels)} levels, not 3")
        key = ability_key(ability)
        book.text(f"Ability/{key}", title)
        for level, text in enumerate(levels, 1):
            book.text(f"Ability/{key}_LV{level}", text)
            book.number(f"Ability/{key}_LV{level}", numbers(skills.get(ability, ()), level))
    if "item" in tale:
        assert name in signatures, \
            f"content/skills/heroes has no signature item for {name}, but content/tables/hero-texts.txt has"
        key = f"Signature/UI_SIGNATURE_{name.upper()}"
        book.text(key + "_NAME", tale["item"])
        book.text(key.replace(" ", "_") + "_SKILLNAME", tale["effect"])
        texts = [text for text, _ in signatures[name]]
        book.text(key + "_DESCRIPTION", texts[0])
        for level, text in zip(SIGNATURE_LEVELS, texts):
            book.text(f"{key}_UNLOCK_{level}", text)
