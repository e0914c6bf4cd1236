"""Every text is there in every language, with the same places for arguments."""

import re

from ..sources import read_json
from ..tables import LANGUAGES

PLACE = re.compile(r"\{\d+(?::[^}]*)?\}")
DATE = re.compile(r"(\{\d+):[yMd][^}]*")  # each language writes it in its own way


def check_translations(folders, problems):
    for file in [file for folder in folders for file in sorted(folder.glob("*.json"))]:
        for key, translations in read_json(file).items():
            english = places(translations["en"])
            for code in LANGUAGES:
                if not translations.get(code):
                    problems.add(f"{file}: {key}", f'"{code}" is missing')
                elif places(translations[code]) != english:
                    problems.add(f"{file}: {key}", f'"{code}" has the places {places(translations[code])}, "en" has {english}')


def places(text):
    return " ".join(sorted(set(PLACE.findall(DATE.sub(r"\1", text.replace("{{", "")))))) or "none"
