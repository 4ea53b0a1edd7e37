"""Reads what designers write, and tells them where a name is misspelt or a bracket is missing."""
import pathlib
import re
import sys
import traceback

HERE = pathlib.Path(__file__).parent


def read_text(path):
    """Some editors begin a file with an invisible byte order mark, which isn't a part of the text."""
    return path.read_text(encoding="utf-8-sig")


def read_lines(path):
    """The lines that are neither empty nor comments."""
    return [line for line in read_text(path).splitlines() if line and line[0] != "#"]


def places(name):
    """Each line of the sources that has this name."""
    for path in sorted(HERE.glob("[a-z]*/**/*.*")):
        for number, line in enumerate(read_text(path).splitlines(), 1):
            if re.search(rf"\b{re.escape(name)}\b", line):
                yield f"{path.relative_to(HERE.parent)}, line {number}"


def explain(kind, fault, trace):
    """Prints a slip in one line. A traceback only helps people who work on the scripts."""
    message = str(fault) if kind is AssertionError else ""
    if kind in (KeyError, NameError):
        name = str(fault.args[0] if kind is KeyError else fault.name)
        found = list(places(name))
        if len(found) == 1:  # a name that is also written elsewhere isn't misspelt
            message = f"{found[0]}: nothing is called {name}"
    if message:
        print(message, file=sys.stderr)
    else:
        traceback.print_exception(kind, fault, None if kind is SyntaxError else trace)


sys.excepthook = explain
