"""Packs in memory, and the source files that go into them as they are."""

import io
import zipfile
from pathlib import PurePosixPath

from .sources import SourceError, json_bytes, read_json, strings_in
from .text_ids import numbered

BUILT_IN = "res"
# Kinds of entry whose source is called <Name>.<kind>.json, so that editors know it for JSON.
TEMPLATE_KINDS = (".prefab", ".scene")
JSON_KINDS = (*TEMPLATE_KINDS, ".asset")
# Notes, and drawings that only recipes read.
NEVER_PACKED = (".md", ".svg")
ALREADY_COMPRESSED = (".png", ".mp3", ".ogg", ".mp4", ".wav")


class Pack:
    def __init__(self):
        self.entries = {}
        self.trees = []  # its templates, scenes and skeletons, each as (source, tree, whether it is a template)
        self.mentioned = set()  # what stands before the colon in "pack:name"

    def add(self, name, data):
        name = name.lower()
        if name in self.entries:
            raise SourceError(f'the pack already has an entry "{name}"')
        self.entries[name] = data

    def add_json(self, name, value, source=None):
        is_template = name.endswith(TEMPLATE_KINDS) and isinstance(value, dict)
        if is_template:
            # An entry's name loses its capitals; the top object keeps them.
            value = {"name": PurePosixPath(name).stem} | numbered(value)
        self.add(name, json_bytes(value))
        if name.endswith(JSON_KINDS):
            self.trees.append((source, value, is_template))
            self.mentioned.update(text.partition(":")[0] for text in strings_in(value) if ":" in text)

    def add_file(self, name, file):
        if name.endswith(NEVER_PACKED):
            return
        if not name.endswith(".json"):
            self.add(name, file.read_bytes())
            return
        bare = name.removesuffix(".json")
        self.add_json(bare if bare.endswith(JSON_KINDS) else name, read_json(file), file)

    def zipped(self):
        """Equal entries give equal bytes, so that a pack's checksum changes only with its content."""
        buffer = io.BytesIO()
        with zipfile.ZipFile(buffer, "w") as archive:
            for name, data in sorted(self.entries.items()):
                method = zipfile.ZIP_STORED if name.endswith(ALREADY_COMPRESSED) else zipfile.ZIP_DEFLATED
                archive.writestr(zipfile.ZipInfo(name), data, method)
        return buffer.getvalue()


def dependencies(name, packs):
    """Every pack that this one's templates need, directly or through others."""
    needed = set()
    waiting = [name]
    while waiting:
        new = (packs[waiting.pop()].mentioned & packs.keys()) - needed
        needed |= new
        waiting += new
    return sorted(needed - {name})
