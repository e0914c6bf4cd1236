#!/usr/bin/env python3
"""Fails on an include that leads to a higher floor, or from one feature into another, and on two classes of one name, which
would silently become one. Run from the repository's root."""

import re
import sys
from pathlib import Path

# From the ground up. Folders on one line share a floor.
FLOORS = [
    ["engine/core"],
    ["engine/flow"],
    ["engine/scene"],
    ["engine/draw", "engine/platform", "engine/sound"],
    ["engine/ui"],
    ["base"],
    ["content", "net/transport", "net/protocol"],
    ["account"],
    ["data"],
    ["framework", "net/game_server", "net/match_server", "net/session"],
    ["widgets"],
    ["battle"],
    ["screens"],
    ["app"],
    ["sample", "tools"],
]

# (file, header): why it may.
EXCEPTIONS = {
    ("content/assets/asset.cpp", "data/player/player_state.h"): "the store holds the option of when packs are unloaded",
    ("content/texts/bm_string.cpp", "account/auth.h"): "the language is one of the stored options",
    ("content/texts/language.cpp", "account/auth.h"): "the same",
    ("content/texts/word_filter.cpp", "data/rules/events/event_lookups.h"): "an event adds forbidden words",
}

INCLUDE = re.compile(r'^#include "(.+)"', re.MULTILINE)
# The layout of clang-format: what stands in a namespace is not indented, and its end names it.
SCOPE = re.compile(
    r"^(?:namespace (?P<opened>[\w:]*) ?\{$|(?P<closed>\} // namespace)|"
    r"(?:class|struct) (?P<name>\w+)(?: final)?(?: :.*[^;]| \{.*)?$)")


def floor_of(path):
    """None for what the build generates."""
    return next((level for level, folders in enumerate(FLOORS) for folder in folders if path.startswith(folder + "/")), None)


def feature_of(path):
    return path.split("/")[1] if path.startswith("screens/") else None


def fault_of(file, header):
    if header.startswith(("src/", ".")):
        return "is not named from its floor"
    if (floor_of(header) or 0) > floor_of(file):
        return "leads upward"
    if feature_of(header) and feature_of(header) != feature_of(file) and not file.startswith("app/"):
        return "leads into another feature"
    return None


def read(*folders):
    for path in sorted(path for folder in folders for path in Path(folder).rglob("*")):
        if path.suffix in (".h", ".cpp"):
            yield path.as_posix().removeprefix("src/"), path.read_text(encoding="utf-8")


# The precompiled header serves all floors.
def includes():
    for file, text in read("engine", "src"):
        if file != "engine/precompiled.h":
            yield from ((file, header) for header in INCLUDE.findall(text))


def classes(text):
    """With their namespaces, and without those in an unnamed one."""
    scopes = []
    for entry in filter(None, map(SCOPE.match, text.splitlines())):
        if entry["closed"]:
            scopes.pop()
        elif entry["name"] is None:
            scopes.append(entry["opened"])
        elif "" not in scopes:
            yield "::".join([*scopes, entry["name"]])


def twins():
    first = {}
    for file, text in read("engine", "src", "sample", "tools", "tests", "bench"):
        for name in classes(text):
            if first.setdefault(name, file) != file:
                yield f"{file}: the class {name} also stands in {first[name]}"


def main():
    faults = {pair: fault for pair in includes() if (fault := fault_of(*pair))}
    lines = [f"{file}: {header} {fault}" for (file, header), fault in faults.items() if (file, header) not in EXCEPTIONS]
    lines += [f"{file}: {header} needs no exception any more" for file, header in EXCEPTIONS if (file, header) not in faults]
    lines += twins()
    for line in lines:
        print(f"error: {line}", file=sys.stderr)
    return 1 if lines else 0


if __name__ == "__main__":
    sys.exit(main())
