"""All tables in the making: their columns, rows and texts, and the checks across them."""
import collections
import contextlib
import datetime
import json
import re
import sys

from sources import GENERATED, generate, read_text, words_of_code

from .ids import Ids


class Column:
    def __init__(self, kind, word):
        self.kind = kind
        name, _, self.target = word.partition(">")
        self.unique = name.endswith("!")
        self.name = name.rstrip("!")


def read_columns(path):
    """Table name -> (folder, columns). The notation is told at the top of the file."""
    tables, folder, columns, kind = {}, "", [], ""
    for line in read_text(path).splitlines():
        line = line.partition("#")[0].rstrip()
        if not line:
            continue
        if line.endswith("/"):
            folder = line
        elif not line[0].isspace():
            if columns:  # A list of tables may take several lines.
                columns = []
            for name in line.split():
                tables[name] = (folder, columns)
        else:
            for word in line.split():
                if word in ("int", "long", "float", "bool", "str", "date"):
                    kind = word
                else:
                    columns.append(Column(kind, word))
    return tables


def entries(text):
    """The words of each entry of a small table in a source: one a line, or several with "|" between them."""
    return [entry.split() for entry in text.replace("|", "\n").strip().splitlines()]


def js(value):
    return json.dumps(value, separators=(",", ":"))


def cell(kind, value):
    """The text of one cell; an assertion says what is wrong with the value."""
    if kind == "str":
        assert isinstance(value, str), f"{value!r} is not a text"
        assert "\t" not in value and "\n" not in value, "a cell can't have tabs or line breaks"
        if '"' in value:
            assert "\\n" not in value, "a cell can't have both quotes and line breaks"
            return '"' + value.replace('"', '""') + '"'
        return value
    if kind == "date":
        assert not value or re.fullmatch(r"\d{4}-\d\d-\d\d \d\d:\d\d:\d\d", value), \
            f"{value!r} is not a date such as 2030-12-24 18:00:00"
        try:
            datetime.datetime.fromisoformat(value or "2030-12-24")
        except ValueError:
            raise AssertionError(f"{value!r} is no day of the calendar") from None
        return value
    if kind == "bool":
        assert isinstance(value, bool), f"{value!r} is neither True nor False"
        return str(value).lower()
    if kind == "float":
        text = f"{value:.6f}".rstrip("0").rstrip(".")
        return "0" if text == "-0" else text
    assert isinstance(value, int) and not isinstance(value, bool), f"{value!r} is not a whole number"
    assert abs(value) < 2 ** (31 if kind == "int" else 63), f"{value} is too large"
    return str(value)


class Book:
    def __init__(self, columns):
        self.tables = read_columns(columns)
        self.rows = {name: [] for name in self.tables}
        self.texts, self.numbers = {}, {}
        self.assets = {}  # path without its ending -> what the file holds
        self.items = set()  # every id that a reward, a price or a bag may name
        self.named = []  # (where, id) of the rewards inside JSON cells
        self.faults = []
        self.doubts = []  # what may be meant so
        self.ids = Ids(self.check)
        self.id = self.ids.of

    def add(self, table, *values, **named):
        """One row: cells in column order, or by name with the rest left at 0 or empty."""
        assert table in self.tables, f"content/tables/columns.txt has no table {table}"
        columns = self.tables[table][1]
        names = [column.name for column in columns]
        if named:
            unknown = set(named) - set(names)
            assert not unknown, f"{table} has no column {unknown}"
            empty = {"str": "", "date": "", "bool": False}
            rest = [named.get(c.name, empty.get(c.kind, 0)) for c in columns[len(values):]]
            values = (*values, *rest)
        if len(values) != len(columns):
            self.faults.append(f"{table}: {len(values)} cells for {len(columns)} columns: {values}")
            return None
        row = dict(zip(names, values))
        for column in columns:
            try:
                cell(column.kind, row[column.name])
            except AssertionError as fault:
                self.faults.append(f"{table}.{column.name}: {fault}, in {values[:3]}")
        self.rows[table].append(row)
        return row

    def bundle(self, rewards, where="a reward"):
        """A JSON object from reward id to amount."""
        self.named += [(where, item) for item in rewards]
        return js(rewards)

    def rewards(self, *pairs, where="a reward"):
        """A JSON list of (item, quantity)."""
        self.named += [(where, item) for item, _ in pairs]
        return js([dict(itemId=item, quantity=quantity, customData="") for item, quantity in pairs])

    def text(self, term, text):
        if self.texts.setdefault(term, text) != text:
            self.faults.append(f"two texts for {term}")

    def number(self, term, numbers):
        """What a text ends with in all languages."""
        if numbers:
            self.numbers[term] = numbers

    def asset(self, path, value):
        self.check(path not in self.assets, f"two assets are called {path}")
        self.assets[path] = value

    @contextlib.contextmanager
    def noting_faults(self):
        """Goes on after an assertion, so that all slips are told at once."""
        try:
            yield
        except AssertionError as fault:
            self.faults.append(str(fault))

    def check(self, good, message):
        if not good:
            self.faults.append(message)

    def check_chances(self, where, chances, total=100):
        whole = round(sum(chances), 6)
        self.check(whole == total, f"the chances of {where} are {whole:g} together, not {total}")

    def problems(self):
        self.ids.check_kept()
        for term, numbers in self.numbers.items():
            for name in (term, *re.findall(r"UI_\w+", numbers)):
                self.check(name in self.texts, f"the numbers of {term} need a text for {name}")
        for table, (_, columns) in self.tables.items():
            rows = self.rows[table]
            self.check(rows, f"{table} has no rows")
            for column in columns:
                values = [row[column.name] for row in rows]
                names = [str(value).upper() for value in values]
                if column.unique and len(set(names)) < len(names):
                    twice = sorted({name for name in names if names.count(name) > 1})
                    self.faults.append(f"{table}.{column.name} repeats {twice[:5]}")
                if column.target:
                    self.check_names(table, column, values)
        for table, rows in self.rows.items():
            for row in rows:
                self.check_row(table, row)
        for where, item in self.named:
            self.check(item in self.items, f"{where} gives {item!r}, which is no item")
        return self.faults

    def check_row(self, table, row):
        where = f"{table} {next(iter(row.values()))}"
        dates = [row[column.name] for column in self.tables[table][1] if column.kind == "date" and row[column.name]]
        self.check(dates == sorted(dates), f"{where} has dates in the wrong order: {', '.join(dates)}")
        for name, value in row.items():
            if re.fullmatch(r"UI_\w+", str(value)):
                self.check(value in self.texts, f"{table} shows {value}, which has no text")
            amounts = row.get(re.sub("idOf", "quantityOf", re.sub("IdOf", "QuantityOf", name)), value)
            self.check(len(str(value).split(";")) == len(str(amounts).split(";")) and bool(value) == bool(amounts),
                       f"{where} has {value!r}, but these amounts: {amounts!r}")

    def check_names(self, table, column, values):
        if column.target == "item":
            known = self.items
        elif column.target == "code":
            known = words_of_code()
        else:
            key = self.tables[column.target][1][0].name
            known = {str(row[key]) for row in self.rows[column.target]}
        for value in values:
            for name in re.split("[;|]", str(value)):
                if name not in known and name not in ("", "0"):
                    unknown = "the game knows no" if column.target == "code" else "nothing is called"
                    self.faults.append(f"{table}.{column.name}: {unknown} {name!r}")

    def read(self, table, path):
        """Adds the rows of a table that is written by hand."""
        kinds = {place: column.kind for place, column in enumerate(self.tables[table][1])}
        for line in read_text(path).splitlines()[1:]:
            self.check(not re.search(" \t|\t ", line), f"{path.name} has a blank before or after a tab: {line}")
            self.add(table, *(int(word) if kinds.get(place) == "int" and re.fullmatch(r"-?\d+", word) else word
                              for place, word in enumerate(line.split("\t"))))

    def save(self):
        self.ids.save()
        folders = collections.defaultdict(dict)  # the texts of all files, by folder and name
        for table, (folder, columns) in self.tables.items():
            lines = ["\t".join(column.name for column in columns)]
            for row in self.rows[table]:
                lines.append("\t".join(cell(c.kind, row[c.name]) for c in columns))
            if folder != "handmade/":
                folders[f"Configs/{folder}"][f"{table}.tsv"] = "\n".join(lines) + "\n"
        for path, value in self.assets.items():
            folder, name = path.split("/")
            folders[folder][f"{name}.json"] = json.dumps(value, indent=1) + "\n"
        path = GENERATED / "Texts" / "English.tsv"
        old = dict(line.split("\t")[:2] for line in read_text(path).splitlines()) if path.exists() else {}
        if old.keys() - self.texts.keys():
            print("Removed from English.tsv, because nothing in tables/ defines them:",
                  *sorted(old.keys() - self.texts.keys()), file=sys.stderr)
        folders["Texts"]["English.tsv"] = "".join(
            "\t".join([term, self.texts[term], *filter(None, [self.numbers.get(term)])]) + "\n"
            for term in sorted(self.texts))
        for folder, files in folders.items():
            generate(folder, files)
