#!/usr/bin/env python3
"""Fails on an include that leads to a higher floor, or from one feature into another. Run from the repository's root."""

import re
import sys
from pathlib import Path

# From the ground up. Folders on one line share a floor.
FLOORS = [
    ["engine"],
    ["base"],
    ["content", "net/transport", "net/protocol"],
    ["account"],
    ["data"],
    ["framework", "net/session"],
    ["widgets"],
    ["battle"],
    ["screens"],
    ["app"],
    ["sample", "tools"],
]

# (file, header): why it may.
EXCEPTIONS = {
    ("content/assets/asset.cpp", "data/player/player_state.h"): "the store holds the option of when packs are unloaded",
    ("content/patch/patch_info.cpp", "framework/popup_args/dialogs.h"): "content that has moved asks for a restart",
    ("content/patch/patch_info.cpp", "framework/popups/bm_popup_box.h"): "the same",
    ("content/texts/bm_string.cpp", "account/auth.h"): "the language is one of the stored options",
    ("content/texts/language.cpp", "account/auth.h"): "the same",
    ("content/texts/word_filter.cpp", "data/rules/events/event_lookups.h"): "an event adds forbidden words",
    ("data/player/change_set.cpp", "framework/actions/notices.h"): "a new rank is announced while the change is applied",
    ("data/player/offers/missions.cpp", "net/session/br_net_game_server.h"): "some missions claim their own reward",
    ("data/player/possessions/equip_sets.cpp", "net/session/br_net_game_server.h"): "the sets are kept on the server",
    ("data/player/possessions/equip_sets.cpp", "framework/actions/notices.h"): "which has room for only so many",
}

INCLUDE = re.compile(r'^#include "(.+)"', re.MULTILINE)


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


def includes():
    for path in sorted([*Path("engine").rglob("*"), *Path("src").rglob("*")]):
        if path.suffix in (".h", ".cpp"):
            for header in INCLUDE.findall(path.read_text()):
                yield path.as_posix().removeprefix("src/"), header


def main():
    faults = {pair: fault for pair in includes() if (fault := fault_of(*pair))}
    lines = [f"{file}: {header} {fault}" for (file, header), fault in faults.items() if (file, header) not in EXCEPTIONS]
    lines += [f"{file}: {header} needs no exception any more" for file, header in EXCEPTIONS if (file, header) not in faults]
    for line in lines:
        print(f"error: {line}", file=sys.stderr)
    return 1 if lines else 0


if __name__ == "__main__":
    sys.exit(main())
