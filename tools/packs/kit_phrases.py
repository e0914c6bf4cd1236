"""The form of the files in sample/content/kits, and the putting together of descriptions in all languages."""

from functools import reduce

from .sources import SourceError

CODES = ("en", "ko", "ja", "fr", "zh")


def entries(file):
    """Line number, head, the words behind the head's colon, and the indented line that follows."""
    lines = [line.partition("#")[0].rstrip() for line in file.read_text(encoding="utf-8").splitlines()]
    for number, (line, following) in enumerate(zip(lines, lines[1:] + [""]), 1):
        if line and not line.startswith(" "):
            head, _, words = line.partition(": ")
            yield number, head, words, following.strip() if following.startswith(" ") else ""


def translations(words):
    texts = words.split(" | ")
    if len(texts) != len(CODES):
        raise SourceError(f'"{words}": one text is expected for each of {", ".join(CODES)}')
    return dict(zip(CODES, texts))


def figure(number):
    text = f"{round(number, 1):g}"
    return {code: text.replace(".", ",") if code == "fr" else text for code in CODES}


class Phrases:
    """A text is a dictionary by language."""

    def __init__(self, file):
        self.phrases = {head: translations(words) for _, head, words, _ in entries(file)}
        self.buffs = {}  # by the effect that gives it: its name, and the note that tells its value

    def fill(self, key, **texts):
        if key not in self.phrases:
            raise SourceError(f"phrases.txt has nothing for {key}")
        return {code: self.phrases[key][code].format(**{name: text[code] for name, text in texts.items()}) for code in CODES}

    def join(self, key, texts):
        return reduce(lambda first, second: self.fill(key, a=first, b=second), texts)

    def is_upgraded(self, effect):
        key = effect if effect in self.phrases else f".{self.buffs[effect][1]}"
        return key in self.phrases and "{v}" in self.phrases[key]["en"]

    def of_values(self, key, row):
        value = row.get("EffectPer", 0)
        numbers = {"v": value * 100, "s": value * 100, "n": value, "w": row.get("EffectPer2", 0) * 100,
                   "p": row.get("targetPer", 1) * 100, "t": row.get("turn", 0), "c": row.get("count", 0)}
        return self.fill(key, **{name: figure(number) for name, number in numbers.items()})

    def of_effect(self, name, condition, row):
        if name not in self.phrases and name not in self.buffs:
            raise SourceError(f"phrases.txt has no phrase for {name}")
        if name in self.phrases:
            text, notes = self.of_values(name, row), []
        else:
            text, value = self.buffs[name]
            notes = [value and f".{value}", "count" in row and ".count", "turn" in row and ".turns"]
        notes = [self.of_values(note, row) for note in notes + ["targetPer" in row and ".chance", condition] if note]
        return self.fill(".notes", a=text, b=self.join(".list", notes)) if notes else text

    def of_group(self, target, effects):
        return self.fill(".group", a=self.fill(target), b=self.join(".list", [self.of_effect(*effect) for effect in effects]))
