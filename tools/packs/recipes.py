"""Reads the recipe files: groups of sprites, pictures, sounds, movies and JSON entries, repeated for each row of a list."""

import re
from dataclasses import dataclass
from itertools import product
from pathlib import Path

from .sources import SourceError, expect, read_json

KINDS = ("sprites", "pictures", "sounds", "movies", "entries")
PLAIN_KINDS = ("movies", "pictures")  # may do without a pack
GROUP_KEYS = ("note", "pack", "atlas", "for", *KINDS)
PLACEHOLDER = re.compile(r"\{([A-Za-z]\w*)(?::(\w+))?\}")


@dataclass(frozen=True)
class Order:
    """One thing to be made."""

    kind: str
    pack: str | None
    atlas: str | None
    name: str
    recipe: dict
    file: Path

    @property
    def place(self):
        return f"{self.file}: {self.name}"


def read_orders(folder, default_pack, problems):
    orders = []
    for file in sorted(folder.glob("*.json")):
        with problems.at(file):
            for number, group in enumerate(read_json(file, list), 1):
                with problems.at(f"{file}: group {number}"):
                    orders += list(orders_of(expect(group, dict), default_pack, file))
    return orders


def orders_of(group, default_pack, file):
    for key in group:
        if key not in GROUP_KEYS:
            raise SourceError(f'"{key}" is none of {", ".join(GROUP_KEYS)}')
    if ("sprites" in group) != ("atlas" in group):
        raise SourceError('"sprites" and "atlas" go together')
    if not group.get("pack", default_pack) and any(kind in group for kind in KINDS if kind not in PLAIN_KINDS):
        raise SourceError('"pack" is missing')

    for row in rows_of(group.get("for", [{}])):
        packs = filled(group.get("pack", default_pack), row)
        atlas = filled(group.get("atlas"), row)
        for kind in KINDS:
            for names, recipe in expect(group.get(kind, {}), dict).items():
                if isinstance(recipe, str):
                    recipe = read_json(Path(recipe))
                for pack, name in product(packs.split() if packs else [None], names.split()):
                    yield Order(kind, pack, atlas, str(filled(name, row)), filled(recipe, row), file)


def rows_of(rows):
    """The placeholders' values, once for each repetition of a group."""
    if isinstance(rows, str) and "*" in rows:
        return [{"key": file.stem, "value": str(file)} for file in sorted(Path().glob(rows))]
    if isinstance(rows, str):
        return rows_of(read_json(Path(rows)))
    if isinstance(rows, dict):
        return [{"key": key} | (value if isinstance(value, dict) else {"value": value}) for key, value in rows.items()]
    if all(isinstance(row, str) and row.endswith(".json") for row in expect(rows, list)):
        return [row for file in rows for row in rows_of(file)]
    return [row if isinstance(row, dict) else {"key": row} for row in rows]


def filled(value, row):
    """Replaces {name} and {name:format}. A text that is one placeholder takes its value as it is, be it a list."""
    if isinstance(value, list):
        return [filled(member, row) for member in value]
    if isinstance(value, dict):
        return {key: filled(member, row) for key, member in value.items()}
    if not isinstance(value, str):
        return value
    whole = PLACEHOLDER.fullmatch(value)
    if whole and not whole[2]:
        return value_of(whole, row)
    return PLACEHOLDER.sub(lambda match: str(value_of(match, row)), value)


def value_of(placeholder, row):
    name, form = placeholder.groups()
    if name not in row:
        raise SourceError(f'{placeholder[0]}: the row of "for" has no "{name}"')
    try:
        return format(int(row[name]), form) if form else row[name]
    except (TypeError, ValueError) as error:
        raise SourceError(f"{placeholder[0]}: {error}") from None
