#!/usr/bin/env python3
"""Writes the inputs that a fuzzer starts from into FOLDER/corpus/TARGET. The sample's packs must have been built into FOLDER.

usage: write_seeds.py TARGET FOLDER
"""

import io
import json
import re
import struct
import sys
import zipfile
import zlib
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
TABLE = ROOT / "src/net/protocol/calls.txt"
HEADER = struct.Struct("<iiiB")
PLAIN, COMPRESSED = 0, 2

# Small numbers, so that many lists and texts have items and can still be read.
BODY = b"\x01\x00\x00\x00\x00\x00" * 40

# "page" is the picture that the harness lays beside the input.
ATLAS = {
    "pages": ["page.png"],
    "sprites": [
        {"name": "a", "page": 0, "x": 2, "y": 2, "width": 20, "height": 30, "slice": [4, 4, 4, 4], "density": 2, "pivot": [0, 1]},
        {"name": "b", "width": 64, "height": 64},
    ],
}
SKELETON = {
    "bones": [{"name": "root"}, {"name": "arm", "parent": "root", "position": [20, 90], "rotation": -30, "scale": [1, 2]}],
    "slots": [{"name": "hand", "bone": "arm", "attachment": "open", "color": "#FFFFFF"}, {"name": "body", "bone": "root"}],
    "skins": [{"name": name, "attachments": [{"slot": "hand", "name": "open", "sprite": "page"}]} for name in ("default", "red")],
    "animations": [
        {
            "name": "Wave",
            "duration": 0.25,
            "bones": [{"bone": "arm", "rotation": [{"time": 0, "value": 0, "ease": "Smooth"}, {"time": 0.2, "value": 40}]}],
            "slots": [{"slot": "hand", "color": [[0, "#FF0000"], [0.2, [0, 1, 0, 1]]], "attachment": [[0.15, ""]]}],
            "order": [{"time": 0.1, "value": ["hand"]}],
        }
    ],
}
PICTURE_HEAD = b"\x89PNG\r\n\x1a\n\0\0\0\rIHDR" + struct.pack(">II", 64, 64) + b"\x08\x06\0\0\0"


def frame(call, context, body):
    return HEADER.pack(HEADER.size + len(body), call, 1, context) + body


def messages(_):
    for call in map(int, re.findall(r"(?m)^\d+", TABLE.read_text(encoding="utf-8"))):
        yield frame(call, PLAIN, BODY)
        yield frame(call, COMPRESSED, struct.pack("<i", len(BODY)) + zlib.compress(BODY))


def step_packets(_):
    """Each class with its lists empty, and the large ones with one item in every list."""
    for kind, words in enumerate([9, 10, 42, 3, 5, 42, 2, 1, 1, 0, 1, 8, 1, 4], start=1):
        yield bytes([kind, 0] + [0] * words)
    block, buff, pattern = [0] * 5, [0] * 20, [0] * 12
    passive = [0] * 9 + [1, 0, 0] + [1, 0, 0, 0] + [1, 0, 0, 0, 0, 0]
    delta = [0] * 13 + [1] + [0] * 19 + [1, 0, 0] + [1] + buff + [1, 0] + [1] + passive + [1] + pattern
    unit = [0] * 10 + [1] + buff + [1] + passive
    team = [0] * 6 + [1] + block + [1] + block + [1] + passive + [1, 0]
    team_delta = [0] * 4 + [1] + block
    action = [0, 0] + delta + [1, 0, 1] + team_delta + [1] + delta
    yield bytes([1, 0] + [0] * 6 + [1] + team + [1] + unit + [1] + unit)
    yield bytes([2, 0] + team)
    yield bytes([3, 0, 0, 0] + delta + delta + [1] + action + [1] + block)
    yield bytes([4, 0, 0, 0, 1] + [0] * 9)
    yield bytes([5, 0, 0, 1] + action + [1] + delta + [1] + team_delta + [1] + block)
    yield bytes([12, 0] + [0] * 4 + [1] + action + [1] + delta + [1, 0, 0] + [1] + unit)


def packs(_):
    for method in (zipfile.ZIP_STORED, zipfile.ZIP_DEFLATED):
        buffer = io.BytesIO()
        with zipfile.ZipFile(buffer, "w", method) as archive:
            archive.writestr("page.png", PICTURE_HEAD)
            archive.writestr("icons.spriteatlas", json.dumps(ATLAS))
            archive.writestr("figure.asset", json.dumps(SKELETON))
            archive.writestr("a.prefab", '{"template": "fuzzed:b"}')
            archive.writestr("b.prefab", '{"Image": {"sprite": "fuzzed:icons/a"}}')
        yield buffer.getvalue()


def components():
    """Each of the engine's components with each of its fields, which the sample's templates don't all use."""
    for header in sorted(ROOT.glob("engine/**/*.h")):
        for name, fields in re.findall(r"(?sm)^class (\w+)[^;{]*\{(?:(?!\n\};).)*?FIELDS_OF\(\w+,(.*?)\)", header.read_text()):
            for value in (1, [2, 3], "."):
                own = dict.fromkeys(re.findall(r"\w+", fields), value)
                child = {"at": "50x50", "Image": {}}
                yield json.dumps({"at": "200x100", name: own, "+": [child, child]}).encode()


def templates(folder):
    yield from components()
    for pack in [folder / "shipped/res.zip", *folder.glob("cdn/content/*/common"), *folder.glob("cdn/content/*/popupbox")]:
        with zipfile.ZipFile(pack) as archive:
            yield from (archive.read(name) for name in archive.namelist() if name.endswith((".prefab", ".scene")))


SEEDS = {
    "message": messages,
    "packet": step_packets,
    "pack": packs,
    "template": templates,
    "atlas": lambda _: [json.dumps(ATLAS).encode()],
    "skeleton": lambda _: [json.dumps(SKELETON).encode()],
}


def main():
    if len(sys.argv) != 3 or sys.argv[1] not in SEEDS:
        sys.exit(__doc__)
    target, folder = sys.argv[1], Path(sys.argv[2])
    corpus = folder / "corpus" / target
    corpus.mkdir(parents=True, exist_ok=True)
    for number, seed in enumerate(SEEDS[target](folder)):
        (corpus / f"seed-{number}").write_bytes(seed)


if __name__ == "__main__":
    main()
