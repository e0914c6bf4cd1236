"""Holds the tables against the rules of references.txt, whose head explains their form."""

import functools
import re
from collections import defaultdict
from dataclasses import dataclass

from ..kits import KITS, kits
from ..sources import SourceError, objects_in, read_json
from ..text_ids import numbered

NONE = -1
NAMING = re.compile(r"(\w+) *= *(.+)")
RULE = re.compile(r"(?P<tables>\S*)\s+(?P<columns>.*?)\s*(?:\bif (?P<column>\w+)=(?P<values>\S+)\s*)?-> (?P<targets>.+)")


@dataclass(frozen=True)
class Rule:
    place: str
    tables: str
    columns: list[str]
    condition: tuple[str, list[str]] | None
    targets: list[str]

    def concerns(self, row):
        return not self.condition or str(row.get(self.condition[0])) in self.condition[1]


class Tables:
    """Every object in a table's files counts as one of its rows, at any depth."""

    def __init__(self, folder):
        self.rows = defaultdict(list)
        for file in sorted(folder.glob("*/*.json")):
            self.rows[file.name.partition(".")[0]] += objects_in(numbered(read_json(file)), f"{file}: ")
        for name, table in kits().tables.items():
            self.rows[name.partition("/")[2]] += objects_in(numbered(table), f"{KITS}: {name}: ")
        self.columns = {table: sorted({column for _, row in rows for column in row}) for table, rows in self.rows.items()}

    @functools.cache
    def keys(self, target):
        table, _, columns = target.partition(".")
        if table not in self.rows:
            raise SourceError(f'"{target}" is no name, no address and no column of a table')
        return {tuple(row.get(column, NONE) for column in columns.split("+")) for _, row in self.rows[table]}

    def matching(self, table_patterns, column_pattern):
        """Table and columns. What the wildcards of the first column stand for, they stand for in the others."""
        first, *others = column_pattern.split("+")
        for table, columns in self.columns.items():
            if not any(wildcard(pattern).fullmatch(table) for pattern in table_patterns.split(",")):
                continue
            for match in filter(None, map(wildcard(first).fullmatch, columns)):
                yield table, [match[0], *(re.sub("[*?]", "{}", other).format(*match.groups()) for other in others)]


@functools.cache
def wildcard(pattern):
    return re.compile(re.escape(pattern).replace(r"\*", "(.*)").replace(r"\?", "(.)"))


def check_references(file, folder, stock, problems):
    tables = Tables(folder)
    unmentioned = {table for table, rows in tables.rows.items() if rows}
    for rule in read_rules(file, problems):
        with problems.at(rule.place):
            unmentioned -= apply(rule, tables, stock, problems)
    for table in sorted(unmentioned):
        problems.add(file, f"no rule speaks of the table {table}")


def read_rules(file, problems):
    names = {}
    tables = ""
    for number, line in enumerate(file.read_text().splitlines() if file.exists() else [], 1):
        line, place = line.partition("#")[0].rstrip(), f"{file}: line {number}"
        if rule := RULE.fullmatch(line):
            tables = rule["tables"] or tables
            condition = rule["column"] and (rule["column"], rule["values"].split(","))
            yield Rule(place, tables, rule["columns"].split(), condition, spelled_out(rule["targets"], names))
        elif naming := NAMING.fullmatch(line):
            names[naming[1]] = spelled_out(naming[2], names)
        elif line:
            problems.add(place, 'a rule with "->" or a name with "=" is expected')


def spelled_out(targets, names):
    return [target for word in targets.split() for target in names.get(word, [word])]


def apply(rule, tables, stock, problems):
    """Gives back the tables that the rule speaks of."""
    if rule.targets == ["nothing"]:
        return {table for table, _ in tables.matching(rule.tables, "*")}
    spoken_of = {target.partition(".")[0] for target in rule.targets}
    for pattern in rule.columns:
        matches = list(tables.matching(rule.tables, pattern))
        if not matches:
            raise SourceError(f"no row of {rule.tables} has a column {pattern}")
        for table, columns in matches:
            spoken_of.add(table)
            for place, row in tables.rows[table]:
                for reason in faults_of(row, columns, rule, tables, stock):
                    problems.add(f"{place}field {columns[0]}", reason)
    return spoken_of


def faults_of(row, columns, rule, tables, stock):
    values = row.get(columns[0], NONE)
    if values in (NONE, "") or not rule.concerns(row):
        return
    for value in values if isinstance(values, list) else [values]:
        key = (value, *(row.get(column, NONE) for column in columns[1:]))
        for target in rule.targets:
            if target == "text":
                if value not in stock.texts:
                    yield f"there is no text {value}"
            elif ":" in target:
                if not stock.has(address := target.format(*key)):
                    yield f"there is no {address}"
            elif key not in tables.keys(target):
                yield f"{'+'.join(map(str, key))} is not in {target}"
