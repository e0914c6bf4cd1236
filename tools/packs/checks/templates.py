"""Finds what leads nowhere in templates, scenes and skeletons, and what is not written the one way."""

import re

from ..packs import BUILT_IN
from ..sources import objects_in
from ..text_ids import NamedText

ADDRESS = re.compile(r"[a-z][\w/]*:\w[\w/ .-]*")
THEME = f"{BUILT_IN}:theme/"
TEXT_FIELD = re.compile(r"(?i)\w*(str|string|text|tip)\w*(id|ids|idlist)")
# Fields whose words the player reads, and which may hold a colon.
PROSE = ("text", "name")
NO_TEXT = -1
INVENTED_TEXTS = range(900_000, 1_000_000)
NODE_KEYS = ("template", "name", "active", "tag", "layer", "text", "at", "anchor", "pivot", "margins", "rotation", "scale")
WEB_COLOURS = ("white", "black", "clear")


def check_templates(packs, stock, problems):
    for name, pack in packs.items():
        for source, tree, is_template in pack.trees:
            for place, node in nodes_in(tree, f"{source}: ") if is_template else []:
                for key, value in node.items():
                    if reason := fault_of_key(key, value, stock):
                        problems.add(f"{place}field {key}", reason)
            # A sprite without a pack is the theme's, but in a skeleton it is of the skeleton's own pack.
            home = THEME if is_template else f"{name}:"
            for place, fields in objects_in(tree, f"{source}: "):
                for field, values in fields.items():
                    for value in values if isinstance(values, list) else [values]:
                        if reason := fault_of_field(field, value, fields, home, stock):
                            problems.add(f"{place}field {field}", reason)


def nodes_in(value, place):
    if isinstance(value, list):
        for item in value:
            yield from nodes_in(item, place)
    elif isinstance(value, dict):
        yield place, value
        for key, member in value.items():
            if key.startswith(("+", "/")):
                yield from nodes_in(member, f"{place}{key}, ")


def fault_of_key(key, value, stock):
    if key in ("position", "size") or key == "anchor" and isinstance(value, str):
        return 'write it as "at": "top-left 24,-24 64x64"'
    if key[:1].islower() and key not in NODE_KEYS:
        return "a node has no such key: see engine/scene/template.h"
    if key == "text":
        return fault_of_text(NamedText(value) if isinstance(value, str) else value, stock)
    return None


def fault_of_field(field, value, fields, home, stock):
    if isinstance(value, str) and value and field not in PROSE:
        if home == THEME and (value.startswith("#") or field == "color"):
            return fault_of_colour(value, stock)
        may_lack_pack = field in ("sprite", "template") or field.endswith("Sprite") or field.startswith("+")
        address = home + value if may_lack_pack and ":" not in value else value
        if ADDRESS.fullmatch(address) and not stock.has(address):
            return f"there is no {address}"
    if isinstance(value, NamedText):
        return fault_of_text(value, stock)
    if type(value) is int and TEXT_FIELD.fullmatch(field):
        if fields.get("strFileType") == "BuildStr":
            return value not in stock.built_in_texts and value != NO_TEXT and f"there is no built-in text {value}"
        if fields.get("strFileType") != "ErrorStr":
            return fault_of_text(value, stock)
    return None


def fault_of_text(number, stock):
    if isinstance(number, int) and INVENTED_TEXTS.start <= number < INVENTED_TEXTS.stop:
        return f"give the text {number} a name"
    return number != NO_TEXT and number not in stock.texts and number not in stock.built_in_texts and f"there is no text {number}"


def fault_of_colour(colour, stock):
    if colour.startswith("#"):
        name = next((name for name, digits in stock.palette.items() if digits == colour[:7].upper()), None)
        return name and f'{colour} is called "{name}"'
    name = colour.partition(" ")[0]
    return name not in stock.palette and name not in WEB_COLOURS and f'the palette has no colour "{name}"'
