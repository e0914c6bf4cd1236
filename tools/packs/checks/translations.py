"""Every text is there in every language, with the same places for arguments, the words of terms.txt, and counts such as 3/10."""

import re
from dataclasses import dataclass

from ..kits import KITS, kits
from ..sources import read_json
from ..tables import LANGUAGES

PLACE = re.compile(r"\{\d+(?::[^}]*)?\}")
DATE = re.compile(r"(\{\d+):[yMd][^}]*")  # each language writes it in its own way
WIDE_COUNT = re.compile(r"[\d}>] +/|/ +[\d{<]")


@dataclass(frozen=True)
class Term:
    english: re.Pattern
    words: dict[str, list[str]]


def check_translations(folders, terms_file, problems):
    terms = read_terms(terms_file)
    sources = {file: read_json(file) for folder in folders for file in sorted(folder.glob("*.json"))}
    for file, texts in (sources | {KITS: kits().texts}).items():
        for key, translations in texts.items():
            english = places(translations["en"])
            for code in LANGUAGES:
                if not translations.get(code):
                    problems.add(f"{file}: {key}", f'"{code}" is missing')
                elif places(translations[code]) != english:
                    problems.add(f"{file}: {key}", f'"{code}" has the places {places(translations[code])}, "en" has {english}')
                elif WIDE_COUNT.search(translations[code]):
                    problems.add(f"{file}: {key}", f'"{code}" has spaces in a count: write it as "3/10"')
            for term in terms:
                if term.english.search(translations["en"]):
                    for code, words in term.words.items():
                        if not any(word in translations.get(code, "").lower() for word in words):
                            problems.add(f"{file}: {key}", f'"{code}" says none of {", ".join(words)}: see {terms_file.name}')


def places(text):
    return " ".join(sorted(set(PLACE.findall(DATE.sub(r"\1", text.replace("{{", "")))))) or "none"


def read_terms(file):
    """The lines that a machine can tell. What stands in brackets is for the reader."""
    terms = []
    for line in file.read_text().splitlines() if file.exists() else []:
        if line and line[0] not in "#~":
            english, *words = (re.sub(r" \(.*\)", "", cell).strip().lower() for cell in line.split("|"))
            translations = dict(zip(list(LANGUAGES)[1:], [cell.split("/") for cell in words], strict=True))
            terms.append(Term(re.compile(rf"\b{english}(?:s|es)?\b", re.IGNORECASE), translations))
    return terms
