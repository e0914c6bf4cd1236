"""Finds the texts, popups, sound effects and addresses that the C++ sources name outright."""

import re

from ..sources import code_files
from ..text_ids import text_id

# Where numbers are the ids of texts. Each pattern's group holds them.
TEXT_NAME = r"(?!Longest|Shortest|longest|shortest)\w*(?:Text|Name|Title|Question|Caption|Letter)"
TEXT_IDS = [
    re.compile(rf"int32_t {TEXT_NAME} = (\d+)"),  # std::int32_t YesButtonText = 80
    re.compile(rf"std::array(?:<[\w:, ]*>)? {TEXT_NAME}s(?: = )?\{{([^;]*)\}};"),  # std::array RoleNames{8157, 8158}
    re.compile(r"(?:enum class \w*Text|constexpr Wording \w+) ?\{([^;]*)\};"),
    re.compile(r"str\w*ID = (\d+)"),  # box->strDescID = 79
    re.compile(r"Get(?:Build)?String\((\d+)[,)]"),
]
NAMED_TEXT = re.compile(r'"([^"\n]*)"_text\b')
POPUP = re.compile(r'"(\w+)"_popup\b|(?<= )OPENS\((\w+)\)$', re.MULTILINE)
NUMBER = re.compile(r"(?<![\w.\-])[1-9]\d+(?![\w.])")
COMMENT = re.compile(r"(?m)(?:^| )// .*")
QUOTED = re.compile(r'"[^"\n]*"')
ASSET = re.compile(r'"(sfx_\w+)"|"([a-z][\w/]*:\w[\w/]*[^\W_])"(?! \+)')
EFFECT_PACK = "sound/effectsound"


def check_code(folders, stock, problems):
    texts = stock.texts | stock.built_in_texts
    for file in code_files(folders):
        code = COMMENT.sub("", file.read_text())
        for match in [match for pattern in TEXT_IDS for match in pattern.finditer(code)]:
            for number in NUMBER.findall(QUOTED.sub("", match[1])):
                if int(number) not in texts:
                    problems.add(place_of(match, file), f"there is no text {number}")
        for match in NAMED_TEXT.finditer(code):
            if text_id(match[1]) not in texts:
                problems.add(place_of(match, file), f'there is no text "{match[1]}"')
        for match in POPUP.finditer(code):
            if not stock.has(f"popupbox:{match[1] or match[2]}"):
                problems.add(place_of(match, file), f"there is no popup {match[1] or match[2]}")
        for match in ASSET.finditer(code):
            address = match[2] or f"{EFFECT_PACK}:{match[1]}"
            if not stock.has(address):
                problems.add(place_of(match, file), f"there is no {address}")


def place_of(match, file):
    line = match.string.count("\n", 0, match.start()) + 1
    return f"{file}: line {line}"
