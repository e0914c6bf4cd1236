"""Where the sources lie, how they are read, and how a fault in one is told."""

import contextlib
import fcntl
import json
import os
from pathlib import Path

RES = Path("res")
CONTENT = Path("sample/content")
SETTINGS = Path("sample/settings.json")
CODE = (Path("src"), Path("sample/server"))
CACHE = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "aldervane"


class SourceError(Exception):
    """A reason why a source can't be used. Whoever knows file and field adds them: see Problems.at."""


class Problems:
    """Collects the faults of one build, so that all are told at once."""

    def __init__(self):
        self.found = []

    def add(self, place, reason):
        self.found.append(f"{place}: {reason}")

    @contextlib.contextmanager
    def at(self, place):
        """A fault inside the block is noted under this place and ends only the block."""
        try:
            yield
        except (SourceError, OSError) as error:
            self.add(place, error)


def files_below(folder):
    files = [Path(parent, name) for parent, _, names in os.walk(folder) for name in names if not name.startswith(".")]
    return sorted(files, key=str)


def code_files(folders):
    return [file for folder in folders for file in files_below(folder) if file.suffix in (".cpp", ".h")]


def read_json(file, expected=(dict, list)):
    try:
        value = json.loads(file.read_bytes(), object_pairs_hook=_without_repeats)
    except json.JSONDecodeError as error:
        raise SourceError(f"line {error.lineno}, column {error.colno}: {error.msg}") from None
    except UnicodeDecodeError as error:
        raise SourceError(f"byte {error.start}: not UTF-8") from None
    return expect(value, expected)


def _without_repeats(pairs):
    members = {}
    for key, value in pairs:
        if key in members:
            raise SourceError(f'"{key}" stands twice in one object')
        members[key] = value
    return members


def expect(value, kinds):
    """Gives the value back if it is a dict or a list, as asked."""
    if not isinstance(value, kinds):
        wanted = {dict: "an object", list: "an array"}.get(kinds, "an object or an array")
        raise SourceError(f"{wanted} is expected, not {json.dumps(value)[:40]}")
    return value


def json_bytes(value):
    return json.dumps(value, ensure_ascii=False, separators=(",", ":")).encode()


def strings_in(value):
    """Every text value of a JSON document, at any depth."""
    if isinstance(value, str):
        yield value
    elif isinstance(value, (dict, list)):
        for member in value.values() if isinstance(value, dict) else value:
            yield from strings_in(member)


def objects_in(value, place):
    """Every object of a JSON document, at any depth, with its place: "row 3, ", or "bones, hip, " for one with a name."""
    if isinstance(value, dict):
        yield place, value
        for key, member in value.items():
            if isinstance(member, (dict, list)):
                yield from objects_in(member, f"{place}{key}, ")
    elif isinstance(value, list):
        for number, item in enumerate(value, 1):
            name = item.get("name") if isinstance(item, dict) else None
            yield from objects_in(item, f"{place}{name}, " if isinstance(name, str) else f"{place}row {number}, ")


def write_file(file, data):
    """Readers, and other builders that write the same file, never see a part of it."""
    file.parent.mkdir(parents=True, exist_ok=True)
    temporary = file.with_name(f".{file.name}.{os.getpid()}")
    temporary.write_bytes(data)
    temporary.replace(file)


@contextlib.contextmanager
def locked(file):
    file.parent.mkdir(parents=True, exist_ok=True)
    with file.open("w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        yield
