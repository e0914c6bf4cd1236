"""Finds the addresses and text ids in templates, scenes and skeletons that lead nowhere."""

import re

from ..sources import objects_in

ADDRESS = re.compile(r"[a-z][\w/]*:\w[\w/ .-]*")
TEXT_FIELD = re.compile(r"(?i)\w*(str|string|text|tip)\w*(id|ids|idlist)")
# Fields whose words the player reads, and which may hold a colon.
PROSE = ("text", "name")
NO_TEXT = -1


def check_templates(packs, stock, problems):
    for name, pack in packs.items():
        for source, tree in pack.trees:
            for place, fields in objects_in(tree, f"{source}: "):
                for field, values in fields.items():
                    for value in values if isinstance(values, list) else [values]:
                        if reason := fault_of(field, value, fields, name, stock):
                            problems.add(f"{place}field {field}", reason)


def fault_of(field, value, fields, own_pack, stock):
    if isinstance(value, str) and value and field not in PROSE:
        # A skeleton may name a sprite of its own pack without the pack.
        address = f"{own_pack}:{value}" if field == "sprite" and ":" not in value else value
        if ADDRESS.fullmatch(address) and not stock.has(address):
            return f"there is no {address}"
    if type(value) is int and value != NO_TEXT and TEXT_FIELD.fullmatch(field):
        if fields.get("strFileType") == "BuildStr":
            return value not in stock.built_in_texts and f"there is no built-in text {value}"
        if fields.get("strFileType") != "ErrorStr":
            return value not in stock.texts and value not in stock.built_in_texts and f"there is no text {value}"
    return None
