"""Reads what designers write, and says in plain words which line it can't read."""
import functools
import json
import os
import pathlib
import re
import sys
import traceback

from changes import changed_lines

HERE = pathlib.Path(__file__).parent
SOURCES = "pictures", "skills", "sounds", "tables"  # what the scripts read
# What the game reads: what people make, and what the scripts write. Both are laid out alike.
HANDMADE, GENERATED = HERE / "handmade", HERE / "generated"


def shown(path):
    """The path as designers know it."""
    return pathlib.Path(os.path.relpath(path, HERE.parent)).as_posix()


def read_text(path):
    """Some editors begin a file with an invisible byte order mark, which isn't a part of the text."""
    try:
        return path.read_text(encoding="utf-8-sig")
    except UnicodeDecodeError:
        raise AssertionError(f"{shown(path)} isn't saved as UTF-8: choose that in your editor") from None


def write_text(path, text):
    """Writes the same bytes on every system: Windows would choose another encoding, and end lines in its own way."""
    path.write_bytes(text.encode())


def generate(folder, files):
    """Writes these files into a folder below generated/, and removes all others from it."""
    folder = GENERATED / folder
    folder.mkdir(parents=True, exist_ok=True)
    for old in folder.glob("*.*"):
        if old.name not in files:
            old.unlink()
    for name, text in files.items():
        write_text(folder / name, text)


def read_lines(path):
    """The lines that are neither empty nor comments."""
    return [line for line in read_text(path).splitlines() if line and line[0] != "#"]


def parse_json(text, path):
    """The text may have comments after "//"."""
    def members(pairs):
        names = [name for name, _ in pairs]
        twice = {name for name in names if names.count(name) > 1}
        assert not twice, f"{shown(path)} has {', '.join(twice)} twice in the same place"
        return dict(pairs)

    text = re.sub(r'("(?:[^"\\]|\\.)*")|//.*', r"\1", text)
    try:
        return json.loads(text, object_pairs_hook=members)
    except json.JSONDecodeError as fault:
        raise AssertionError(f"{shown(path)}, line {fault.lineno}: a comma, a quote or a bracket is missing or too "
                             "much here or just before") from None


def read_json(path):
    return parse_json(read_text(path), path)


def find_files(folder, pattern="**/*.*"):
    """Returns all files there but those that systems and editors leave, such as .DS_Store."""
    return [path for path in sorted(folder.glob(pattern)) if path.name[0] not in ".#" and path.name[-1] != "~"]


def placeholders(text):
    """Returns what a translation has to keep: placeholders, colours, line breaks."""
    return sorted(re.findall(r"\{[^}]*\}|<[^>]*>|\\n", text))


@functools.cache
def read_code():
    """Returns the sources of the game and its servers, by path."""
    return {path: read_text(path) for folder in ("src", "backend")
            for path in find_files(HERE.parent / folder, "**/*.[ch]*")}


@functools.cache
def words_of_code():
    return {*re.findall(r"\w+", " ".join(read_code().values()))}


@functools.cache
def all_lines():
    """(place, line) of everything that people write."""
    found = []
    for pattern in ("handmade/*.json", "handmade/*.tsv", *(f"{folder}/**/*.*" for folder in SOURCES)):
        for path in find_files(HERE, pattern):
            if path.parent.name == "recorded":
                continue  # scripts write it
            name = shown(path)
            lines = path.read_text(encoding="utf-8", errors="replace").splitlines()
            found += [(f"{name}, line {number}", line) for number, line in enumerate(lines, 1)]
    return found


def places(*words):
    """Each line that has these words one after another."""
    pattern = re.compile(r"(?<!\w)" + r"\s+".join(map(re.escape, words)) + r"(?!\w)")
    return [place for place, line in all_lines() if pattern.search(line)]


def place_of(*names):
    """The line to blame: one that has just lost a name, one with a name that has just changed, the only one with a
    name, or the first that has changed, if no other file has."""
    for name in names:
        word = re.compile(rf"(?<!\w){re.escape(name)}(?!\w)")
        for path, number, old, new in changed_lines():
            if word.search(old or "") and not word.search(new or ""):
                return f"{path}, line {number}"
    changed = [f"{path}, line {number}" for path, number, _, _ in changed_lines()]
    found = [place for name in names for place in places(name)]
    for place in found:
        if place in changed or len(found) == 1:
            return place
    return changed[0] if len({place.partition(",")[0] for place in changed}) == 1 else None


def locate(problem):
    """Adds the line that a problem is about, unless the problem begins with a file."""
    place = None if re.match("(content|src|backend)/", problem) else place_of(*re.findall(r"'(?!\d+')([^' ]+)'", problem))
    return f"{place}: {problem}" if place else problem


def explain(kind, fault, trace):
    """Prints a slip in one line. A traceback only helps people who work on the scripts, who can set TRACE=1."""
    if issubclass(kind, (KeyboardInterrupt, BrokenPipeError)):
        return  # the user has stopped the script, or a program such as head has read enough of it
    frames = [(frame, line) for frame, line in traceback.walk_tb(trace) if str(HERE) in frame.f_code.co_filename]
    # Designers write skill files and the lists at the top of tables, so the last line there is the one to blame.
    written = [f"{shown(frame.f_code.co_filename)}, line {line}" for frame, line in frames
               for folder in [pathlib.Path(frame.f_code.co_filename).parent]
               if folder.parent == HERE / "skills" or folder == HERE / "tables" and frame.f_code.co_name == "<module>"]
    place, reason = written[-1] if written else None, str(fault)
    if issubclass(kind, SyntaxError) and fault.filename:
        place, reason = f"{shown(fault.filename)}, line {fault.lineno}", f"{fault.msg}: {(fault.text or '').strip()}"
    elif kind is FileNotFoundError:
        place, reason = shown(fault.filename), "there is no such file"
    elif kind in (KeyError, NameError):
        name = str(fault.args[0] if kind is KeyError else fault.name)
        place = place or place_of(name)
        others = [other for other in places(name) if other != place]
        reason = f"nothing is called {name}" + (f", but {others[0]} has this name" if others else "")
    elif issubclass(kind, (ValueError, TypeError, AttributeError, IndexError)):
        place = place or place_of()
        if place:
            reason = "can't read this line. Compare it with those around it: is a word missing, misspelt or too much?"
    if not place and kind is not AssertionError:
        place = place_of() or f"{shown(frames[-1][0].f_code.co_filename)}, line {frames[-1][1]}"
    print(f"{place}: {reason}" if place else locate(reason), file=sys.stderr)
    if "TRACE" in os.environ:
        traceback.print_exception(kind, fault, trace)


sys.excepthook = explain
