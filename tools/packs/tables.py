"""Data tables and texts: joined from their topic files, and encrypted where the client expects it."""

import base64
import re

from cryptography.hazmat.primitives import ciphers, padding

from .sources import SourceError, expect, json_bytes, read_json
from .text_ids import NAME, numbered, text_id

ENCRYPTED_FOLDERS = ("unit", "test")
CIPHER_MARKER = b"vorun:"
AES_BLOCK_BYTES = 16
# Where no line may break: at marks, between thousands and before units. The fonts' blanks are as narrow as these places want.
FRENCH_SPACE = re.compile(r"(?<=\S) (?=[!?:;%»])|(?<=«) |(?<=\d) (?=\d{3}\b)|(?<=[\d}]) (?=(?:h|min|s|j|Mo)\b)")
LANGUAGES = {"en": "English", "ko": "Korean", "ja": "Japanese", "fr": "French", "zh": "ChineseTraditional"}


def add_tables(folder, made, packs, key, problems):
    """<folder>/<group>/<Asset>[.<topic>].json becomes the entry <asset>.json of the pack script/<group>. `made` goes first."""
    tables = {tuple(name.lower().split("/")): numbered(table) for name, table in made.items()}
    for file in sorted(folder.glob("*/*.json"), key=lambda file: file.stem.lower()):
        with problems.at(file):
            name = (file.parent.name, file.name.partition(".")[0].lower())
            topic = numbered(read_json(file))
            tables[name] = joined(tables[name], topic) if name in tables else topic

    for (group, asset), table in tables.items():
        with problems.at(folder / group / asset):
            text = json_bytes(with_twins(table))
            packs[f"script/{group}"].add(f"{asset}.json", encrypted(text, key) if group in ENCRYPTED_FOLDERS else text)


def joined(first, second, field="the table"):
    """Arrays follow each other; objects are joined member by member."""
    if isinstance(first, list) and isinstance(second, list):
        return first + second
    if isinstance(first, dict) and isinstance(second, dict):
        return first | {name: joined(first[name], value, name) if name in first else value for name, value in second.items()}
    raise SourceError(f"{field} can't be joined with what another topic file gives")


def with_twins(table):
    """A row {"ID": 101, "like": 1} takes what it doesn't say from the row whose first field has that value."""
    if isinstance(table, dict):
        return {name: with_twins(value) for name, value in table.items()}
    if not isinstance(table, list):
        return table
    return [twin(row, table) if isinstance(row, dict) and "like" in row else row for row in table]


def twin(row, rows):
    key = next(iter(row))
    model = next((other for other in rows if other.get(key) == row["like"]), None)
    if model is None:
        raise SourceError(f'{key} {row[key]} is like {row["like"]}, which no row has')
    return model | {name: value for name, value in row.items() if name != "like"}


def encrypted(text, key):
    """The stored form of a table: the marker, then Base64 of AES-256-CBC with a zero vector."""
    padder = padding.PKCS7(AES_BLOCK_BYTES * 8).padder()
    cipher = ciphers.Cipher(ciphers.algorithms.AES(key.encode()), ciphers.modes.CBC(bytes(AES_BLOCK_BYTES))).encryptor()
    return CIPHER_MARKER + base64.b64encode(cipher.update(padder.update(text) + padder.finalize()) + cipher.finalize())


def read_texts(folder, problems, made=None):
    """The string rows of each language, by its name. English stands in for a translation that is missing."""
    texts = {text_id(name): text for name, text in (made or {}).items()}
    origins = dict.fromkeys(texts, "the kits")
    for file in sorted(folder.glob("*.json")):
        with problems.at(file):
            for key, translations in read_json(file, dict).items():
                with problems.at(f"{file}: {key}"):
                    number = checked_id(key, translations)
                    if number in texts:
                        raise SourceError(f"the id is already taken in {origins[number]}")
                    texts[number] = translations
                    origins[number] = file

    return {
        language: [{"id": number, "str": printed(texts[number], code)} for number in sorted(texts)]
        for code, language in LANGUAGES.items()
    }


def printed(translations, code):
    text = translations.get(code, translations["en"])
    return FRENCH_SPACE.sub("\u00a0", text) if code == "fr" else text


def checked_id(key, translations):
    if not key.isdecimal() and not NAME.fullmatch(key):
        raise SourceError('a text has a number, or a name such as "shop.soldOut"')
    if "en" not in expect(translations, dict):
        raise SourceError('"en" is missing')
    for code, text in translations.items():
        if code not in LANGUAGES or not isinstance(text, str):
            raise SourceError(f'"{code}": one text is expected for each of {", ".join(LANGUAGES)}')
    return int(key) if key.isdecimal() else text_id(key)
