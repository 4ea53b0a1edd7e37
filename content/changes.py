"""Lists what may be a slip in files that have changed since the last commit, such as a price that is suddenly ten times
as high, a misspelt word, or a line that is gone."""
import collections
import csv
import difflib
import functools
import itertools
import pathlib
import re
import string
import subprocess
import sys
import time

HERE = pathlib.Path(__file__).parent
FACTOR = 2  # how many times as large or small a number has to be
MOST_SHOWN = 20
# Nobody writes these files by hand.
WRITTEN = ["generated", "tables/recorded"]
SEPARATORS = {";", "|", "/", ","}
DATE = re.compile(r"\d{4}-\d\d-\d\d \d\d:\d\d")
NUMBER = re.compile(r"-?\d+(?:\.\d+)?")
WORD = re.compile(r"\{\w*\}|</?\w+>|-?\d+(?:\.\d+)?|\w+|[^\w\s]")


def git(*command):
    """Returns nothing if the game isn't in a repository."""
    try:
        done = subprocess.run(["git", "-C", HERE, *command], capture_output=True, encoding="utf-8", errors="replace")
    except FileNotFoundError:
        return ""
    return done.stdout


@functools.cache
def changed_lines():
    """Returns [(path, line number, former line, new line)]. The new line is None if the line is gone, and the former
    one if it is new. In a new file, former lines are empty."""
    changed = []
    files = [".", ":(exclude,glob)*.py", ":(exclude,glob)**/.*", ":!*~", *(f":!{path}" for path in WRITTEN)]
    diff = git("diff", "--relative", "--no-prefix", "--no-renames", "--no-ext-diff", "--no-color", "--unified=0",
               "HEAD", "--", *files)
    for part in re.split("^diff ", diff, flags=re.M)[1:]:
        head, *hunks = re.split(r"^@@ -\S+ \+(\d+).*\n", part, flags=re.M)
        path = "content/" + re.match(r"--git (.*) \1\n", head)[1]
        if "\ndeleted file" in head:
            changed.append((path, 1, "the whole file", None))
            continue
        if not hunks:  # a picture, or a text in a wrong encoding
            changed.append((path, 1, "", ""))
        for first, hunk in zip(hunks[::2], hunks[1::2]):
            old, new = re.findall("^-(.*)", hunk, re.M), re.findall(r"^\+(.*)", hunk, re.M)
            numbers = itertools.count(int(first))
            if path.endswith(".json") and len(old) != len(new):  # an editor may have spread members over other lines
                before, now = ([(number, member.strip()) for number, line in enumerate(lines, int(first))
                                for member in re.findall(r"[^][{},]+", line) if member.strip()] for lines in (old, new))
                if len(before) == len(now):
                    (_, old), (numbers, new) = zip(*before), zip(*now)
            if len(old) != len(new):  # finds the partner of each new line
                if len(old) * len(new) > 10_000:
                    continue  # that would take too long, and so much is written anew, not edited
                like = [difflib.get_close_matches(line, old, 1) for line in new]
                old, new = [match[0] if match else None for match in like] or old, new or [None] * len(old)
            changed += zip(itertools.repeat(path), numbers, old, new)
    for path in git("ls-files", "-z", "--others", "--exclude-standard", "--", *files).split("\0")[:-1]:
        lines = (HERE / path).read_text(encoding="utf-8", errors="replace").splitlines()
        changed += [(f"content/{path}", number, "", line) for number, line in enumerate(lines, 1)]
    return changed


@functools.cache
def known_words(files):
    """Returns all words in these committed files."""
    return set(git("grep", "-ohE", r"\w{3,}", "HEAD", "--", files, *(f":!{path}" for path in WRITTEN)).split())


def right_spelling(word, known):
    """Returns a known word from which this one differs by a single slip of the finger. New things often differ from
    others only by their number, such as weekly_29 from weekly_9."""
    cuts = [(word[:place], word[place:]) for place in range(len(word) + 1)]
    words = [a + b[1:] for a, b in cuts] + [a + b[1] + b[0] + b[2:] for a, b in cuts if len(b) > 1]
    words += [a + letter + b[skipped:] for a, b in cuts for letter in string.ascii_letters for skipped in (1, 0)]
    return next((right for right in words if right in known and without_digits(right) != without_digits(word)), None)


def is_name(word):
    return re.search("[^_]_[^_]|[a-z][A-Z]", word)


def is_missed(word, path):
    """Returns whether a line that no longer has this word may lack something."""
    if path.endswith(".py"):
        return re.fullmatch("[A-Z0-9]+(_[A-Z0-9]+)+", word)  # such as an item
    return word[0] in "{<" and len(word) > 1 or path.endswith(".json") and is_name(word)


def is_new_elsewhere(word, path):
    """Returns whether another file that has changed has this word, too, such as the list that draws a new picture."""
    return any(other != path and word in WORD.findall(new or "") for other, _, _, new in changed_lines())


def slips_in_words(path, before, now):
    # Translations only share their keys with other languages.
    known = known_words(f":/{path}" if path.endswith(".tsv") else "*" + pathlib.Path(path).suffix)
    gone, added = ([word for word in dict.fromkeys(some) if word not in others and is_missed(word, path)]
                   for some, others in ((before, now), (now, before)))
    for word in dict.fromkeys(now):
        if len(word) > 3 and word.isidentifier() and word not in before and word not in known:
            right = is_name(word) and right_spelling(word, known)
            if right:
                yield f"{word} may be a slip for {right}"
            elif gone and word in added and word not in known_words(":/src") and not is_new_elsewhere(word, path):
                yield f"nothing else is called {word}"
    for word, following in zip(now, now[1:]):
        if word == following and word.isalpha() and (word, word) not in zip(before, before[1:]):
            yield f"{word} stands there twice"
    if len(gone) > len(added) or any(word[0] == "{" for word in gone):
        yield f"this line no longer has {' and '.join(gone)}"


def is_even(line):
    """Returns whether all series of numbers in a line only rise or only fall."""
    for series in re.findall(r"-?\d+(?:\.\d+)?(?:, -?\d+(?:\.\d+)?){2,}", line):
        numbers = [float(number) for number in series.split(", ")]
        if numbers not in (sorted(numbers), sorted(numbers, reverse=True)):
            return False
    return True


def lost_members(before, now):
    """Returns what an edit has only taken out of a line, such as "hidden": true."""
    edits = difflib.SequenceMatcher(None, before, now, autojunk=False).get_opcodes()
    if {edit for edit, *_ in edits} != {"equal", "delete"}:
        return []
    lost = ["".join(before[a:b]).strip(",") for edit, a, b, *_ in edits if edit == "delete"]
    return [words for words in lost if words and not is_name(words)]  # names are missed elsewhere


def without_digits(word):
    return re.sub(r"\d", "", word)


def slips_in_numbers(before, now):
    edits = difflib.SequenceMatcher(None, before, now, autojunk=False).get_opcodes()
    if [NUMBER.sub("0", word) for word in before] == [NUMBER.sub("0", word) for word in now]:
        edits = [("replace", 0, len(before), 0, len(now))]  # only numbers differ: each has its place
    for _, a, b, c, d in edits:
        for place, (was, has) in enumerate(zip(before[a:b], now[c:d]), c):
            is_word_now = NUMBER.fullmatch(was) and has.isalpha() and b - a == d - c  # such as FREE
            is_other_number = len(without_digits(was)) > 3 and without_digits(was) == without_digits(has) and was != has
            if is_word_now or is_other_number or {was.lower(), has.lower()} == {"true", "false"}:
                yield f"{was} is now {has}"
            if was != has and NUMBER.fullmatch(was) and NUMBER.fullmatch(has) and float(was):
                name = next((word for word in reversed(now[:place]) if word.isidentifier()), "")
                if not 1 / FACTOR < float(has) / float(was) < FACTOR or re.search("[iI]d$", name):
                    yield f"{was} is now {has}"


def is_long(text, *others):
    """Returns whether a text is much longer than others that fit into its place."""
    return len(text) > 1.5 * max(map(len, others)) + 10


@functools.cache
def meanings(path):
    """Returns the English texts of each translation in a file."""
    found = {}
    for line in (HERE.parent / path).read_text(encoding="utf-8-sig").splitlines():
        _, text, english = line.split("\t")
        found.setdefault(text, []).append(english)
    return found


@functools.cache
def english_texts():
    lines = (HERE / "generated" / "Texts" / "English.tsv").read_text(encoding="utf-8").splitlines()
    return dict(line.split("\t")[:2] for line in lines)


@functools.cache
def translations(path):
    return {tuple(line.split("\t")[:2]) for line in path.read_text(encoding="utf-8", errors="replace").splitlines()}


def slips_in_translation(path, old, new):
    key, text, english = new.split("\t")
    former_key, *former = (old or "").split("\t")
    yield from slips_in_words(path, WORD.findall(former_key), WORD.findall(key))
    if former and english not in (former[-1], english_texts().get(key)):
        yield "the text on the right has to stay English: the translation is the one in the middle"
    for other in (HERE / "handmade" / "Texts").glob("*.tsv"):
        is_kin = other.stem.split()[0] in path  # such as the Spanish of Mexico
        if not is_kin and text != english and len(english.split()) > 3 and (key, text) in translations(other):
            yield f"this is the text of {other.name}"
    if text == english and len(text.split()) > 3:
        yield "this is still English"
    others = [other for other in meanings(path)[text] if other != english]
    if others and len(english.split()) > 2:
        yield f"another line translates {others[0]!r} in the same way"
    for number in re.findall(r"\d+", re.sub(r"\{\d+\}", "", english)):
        if number not in text:
            yield f"the English text has {number}"
    if is_long(text, english, *former):
        yield "this may be too long for its place"


def slips(path, old, new):
    """Returns what may be wrong with a changed line."""
    if new is None:
        if old.strip():
            yield "gone"
        return
    if pathlib.Path(path).parent == pathlib.Path("content/handmade/Texts"):
        yield from slips_in_translation(path, old, new)
        return
    before, now = WORD.findall(old or ""), WORD.findall(new)
    yield from slips_in_words(path, before, now)
    yield from slips_in_numbers(before, now)
    for was, has in zip(DATE.findall(old or ""), DATE.findall(new)):
        if was != has:
            yield f"{was} is now {has}"
    last = max(DATE.findall(new), default="")
    if last not in (old or "") and last < time.strftime("%Y-%m-%d %H:%M"):
        yield f"{last} is past"
    if old and is_even(old) and not is_even(new):
        yield "one of the numbers no longer fits into its series"
    was, has = ([word for word in words if word not in SEPARATORS] for words in (before, now))
    if was == has and before != now:
        yield "a sign between two entries is gone, or too much"
    if path.endswith(".json"):
        for lost in lost_members(before, now):
            yield f"this line no longer has {lost}"
        page = (HERE.parent / path).read_text(encoding="utf-8", errors="replace")
        for call in re.findall(r'"calls": "(\w+)"', old or ""):
            if f'"calls": "{call}"' not in page:
                yield f"nothing calls {call} any more"
        if old and '"hidden": true' in new and '"hidden": true' not in old:
            yield "this is hidden now"
    is_code = path.endswith(".py") and re.search("[=([]", new)
    if old is None and (len(now) > 3 or path.endswith(".txt")) and new.strip("# ") and not is_code:
        if (HERE.parent / path).read_text(encoding="utf-8", errors="replace").splitlines().count(new) > 1:
            yield "the same line is there twice"
    if old and path.endswith(".txt") and is_long(new.partition(" = ")[2], old.partition(" = ")[2]):
        yield "this may be too long for its place"


def averages(table):
    """Returns what a row of a table has on average in each column of numbers, and of each reward."""
    found, rows = collections.Counter(), [*csv.DictReader(table.splitlines(), delimiter="\t")]
    for row in rows:
        for name, cell in [*row.items()][1:]:
            amounts = [(name, cell)] if NUMBER.fullmatch(cell) else re.findall(r'"(\w{2,})":(\d+)', cell)
            for what, amount in amounts:
                found[what] += float(amount) / len(rows)
    return found


def changed_amounts():
    """Tells which amounts are much larger or smaller on average. A small change of a formula is enough for that."""
    for path in git("diff", "--relative", "--name-only", "HEAD", "--", "generated/Configs").splitlines():
        before, now = averages(git("show", f"HEAD:./{path}")), averages((HERE / path).read_text(encoding="utf-8"))
        for name, amount in before.items():
            if amount and now[name] and not 1 / FACTOR < now[name] / amount < FACTOR and not re.search("[iI]d$", name):
                was, has = (f"{float(f'{number:.3g}'):,.15g}" for number in (amount, now[name]))
                yield f"{pathlib.Path(path).stem}: {name} is {has} on average, and was {was}"


def show(doubts):
    """Prints what may be a slip in the last changes, and then these doubts."""
    found = []
    added = {(path, new) for path, _, old, new in changed_lines() if old is None}
    for path, number, old, new in changed_lines():
        if new is None and (path, old) in added:
            continue  # the line has only moved
        for slip in slips(path, old, new):
            line = (old if new is None else new).strip()
            found.append(f"{path}, line {number}: {slip}: {line[:100]}")
    found += [*changed_amounts(), *doubts]
    if found:
        found.sort(key=lambda slip: ": gone: " in slip)
        more = [f"and {len(found) - MOST_SHOWN} more"] if len(found) > MOST_SHOWN else []
        print("Please check these changes:", *found[:MOST_SHOWN], *more, sep="\n  ", file=sys.stderr)
