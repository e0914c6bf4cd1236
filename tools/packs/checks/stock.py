"""What the built packs hold."""

import json

from ..packs import BUILT_IN

PALETTE = "theme/palette.json"


class Stock:
    def __init__(self, packs):
        self.packs = packs
        self.texts = {row["id"] for row in self.document("script/string", "av_string_english.json")["strlist"]}
        self.built_in_texts = {row["id"] for row in self.document(BUILT_IN, "string/english.json")}
        has_palette = PALETTE in packs[BUILT_IN].entries
        self.palette = self.document(BUILT_IN, PALETTE) if has_palette else {}
        self.assets = {f"{name}:{entry.rpartition('.')[0]}" for name, pack in packs.items() for entry in pack.entries}
        self.sprites = {
            (f"{name}:{entry.removesuffix('.spriteatlas')}", sprite["name"])
            for name, pack in packs.items()
            for entry in pack.entries
            if entry.endswith(".spriteatlas")
            for sprite in self.document(name, entry)["sprites"]
        }
        for entry in packs[BUILT_IN].entries.keys() & {"fonts.json", "materials.json"}:
            for kind in ("fonts", "materials"):
                self.assets |= {f"{BUILT_IN}:{name.lower()}" for name in self.document(BUILT_IN, entry).get(kind, {})}

    def document(self, pack, entry):
        return json.loads(self.packs[pack].entries[entry])

    def has(self, address):
        """Whether "pack:", "pack:name" or "pack:atlas/sprite" leads anywhere. The case of an entry's name doesn't matter."""
        pack, _, name = address.partition(":")
        if not name:
            return pack in self.packs
        atlas, _, sprite = name.rpartition("/")
        return f"{pack}:{name.lower()}" in self.assets or (f"{pack}:{atlas.lower()}", sprite) in self.sprites
