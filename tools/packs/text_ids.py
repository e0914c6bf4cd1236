"""Our own texts have names. Their numbers follow from the names, as in engine/core/text_id.h."""

import re

NAME = re.compile(r"[a-z]\w*(?:\.\w+)*", re.ASCII)
FIRST_NAMED = 1 << 30


def text_id(name):
    number = 2166136261
    for byte in name.encode():
        number = (number ^ byte) * 16777619 % (1 << 32)
    return FIRST_NAMED + number % FIRST_NAMED


class NamedText(int):
    """A text's number that messages tell by its name."""

    def __new__(cls, name):
        number = super().__new__(cls, text_id(name))
        number.name = name
        return number

    def __str__(self):
        return f'"{self.name}"'


def numbered(value):
    """A table or template with the text's number in the place of each "@name"."""
    if isinstance(value, dict):
        return {key: numbered(member) for key, member in value.items()}
    if isinstance(value, list):
        return [numbered(item) for item in value]
    is_name = isinstance(value, str) and value.startswith("@") and NAME.fullmatch(value, 1)
    return NamedText(value[1:]) if is_name else value
