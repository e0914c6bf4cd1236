"""Turns sample/content/kits into the rows of skills, passives and buffs, and into texts that tell their very numbers."""

import re
from collections import defaultdict
from functools import cache
from pathlib import Path

from .kit_phrases import Phrases, entries, translations
from .sources import CONTENT, SourceError

KITS = CONTENT / "kits"
ENUMS = Path("src/base/enums")
SLOTS = {"chain1": 1, "chain2": 2, "chain3": 3, "special": 4, "passive": 5}
SKILL_TYPES = {"passive": 1, "special": 2}
ALARMS = {"announced": 1, "awaited": 2}
FIRST_SKILL = 100_000
FIRST_MONSTER = 1000
UPGRADE_FACTOR = 1.2
PRICE = "CurrentHPPerReduce"
SUFFIXES = {"t": "turn", "x": "count"}


@cache
def enumeration(name):
    """The program's own names and values."""
    file = re.sub(r"(?<!^)(?=[A-Z])", "_", name).lower() + ".h"
    text = next(ENUMS.rglob(file)).read_text()
    return {member: int(value) for member, value in re.findall(r"(\w+) = (-?\d+)", text)}


def value_of(name, member):
    if member not in enumeration(name):
        raise SourceError(f"{name} has no {member}")
    return enumeration(name)[member]


def read_effect(text):
    """'Burn 0.2 70% 2t' as its name, its condition and its row."""
    name, *words = text.split()
    row = {"type": value_of("UnitSkillPartType", name)}
    condition = None
    for word in words:
        if word.startswith("if:"):
            condition = word.removeprefix("if:")
            row["conditionDefType"] = value_of("UnitSkillDefConditionType", condition)
        elif word.endswith("%"):
            row["targetPer"] = int(word[:-1]) / 100
        elif word[-1] in SUFFIXES:
            row[SUFFIXES[word[-1]]] = int(word[:-1])
        else:
            row["EffectPer2" if "EffectPer" in row else "EffectPer"] = float(word)
    return name, condition, row


class Kits:
    """`tables` by "<group>/<Asset>", and `texts` by name; both as their source files would have them."""

    def __init__(self):
        self.rows = defaultdict(list)
        self.texts = {}
        self.unit = None
        if KITS.exists():
            self.phrases = Phrases(KITS / "phrases.txt")
            self.read("buffs.txt", self.add_buff)
            self.read("heroes.txt", self.add_entry)
            self.read("monsters.txt", self.add_entry)
        roots = {"SkillData": "skill", "PassiveEffect": "allData"}
        self.tables = {f"unit/{name}": {roots[name]: rows} if name in roots else rows for name, rows in self.rows.items()}

    def read(self, file, add):
        for line, head, words, body in entries(KITS / file):
            try:
                add(head.split(), words, body)
            except (SourceError, ValueError, KeyError) as error:
                raise SourceError(f"{file}:{line}: {error}") from error

    def text(self, name, text):
        self.texts[name] = text
        return f"@{name}"

    def add_buff(self, head, words, body):
        name, options = head[0], dict(option.split(":") for option in head[1:])
        title = translations(words)
        self.phrases.buffs[options.get("by", name)] = (title, options.get("value"))
        row = {"buffType": value_of("UnitBuffType", name), "title": self.text(f"buff.{name}", title),
               "desc": self.text(f"buff.{name}.desc", translations(body)), "viewCount": 1}
        self.rows["unitBuffDef"].append(row | ({"maxCount": int(options["max"])} if "max" in options else {}))

    def add_entry(self, head, words, body):
        if head[0] == "unit":
            units = self.rows["unitBaseSkill"]
            self.unit = {"unitID": int(head[1])}
            if "like" in head:
                self.unit = next(unit for unit in units if unit["unitID"] == int(head[3])) | self.unit
            units.append(self.unit)
            return
        kind, icon, *options = head
        first = FIRST_SKILL + self.unit["unitID"] * 100 + SLOTS[kind]
        if kind != "passive":
            self.unit["specialSlot" if kind == "special" else f"skill_ID_{SLOTS[kind]}"] = first
        name = translations(words)
        title = self.text(f"skill.{first}", name)
        has_upgrade = kind != "passive" and self.unit["unitID"] < FIRST_MONSTER
        for number, factor in [(first, 1)] + [(first + 10, UPGRADE_FACTOR)] * has_upgrade:
            skill, description = self.add_skill(number, kind, body, factor)
            if kind == "passive":
                description = self.phrases.join(".when", [self.add_passive(number, options, body), description])
            elif options:
                alarm = self.text(f"skill.{number}.alarm", self.phrases.fill(f".{options[0]}", a=name))
                skill |= {"alramType": ALARMS[options[0]], "alramStringID": alarm}
            self.add_card(number, kind, title, self.text(f"skill.{number}.desc", description), int(icon))

    def add_skill(self, number, kind, body, factor):
        groups, sentences = [], []
        for group in body.split(" / "):
            head, _, effects = group.partition(": ")
            target, motion = head.split()
            effects = [read_effect(effect) for effect in effects.split(", ")]
            for name, _, row in effects:
                if self.phrases.is_upgraded(name):
                    row["EffectPer"] = round(row["EffectPer"] * factor, 3)
                # Its user pays that himself: no shield, evasion or protector does it for him.
                if name == PRICE:
                    row["CheckTargetMe"] = True
                # What is counted adds up over skills; a smaller number would replace it.
                if name == "CountCounterAttack" or name.startswith("AbsoluteOverlap"):
                    row["GroupID"] = number
            groups.append({"targetType": value_of("UnitSkillTargetType", target), "duplicate": True,
                           "effect": [row for _, _, row in effects]} | ({"MotionID": int(motion)} if int(motion) else {}))
            sentences.append(self.phrases.of_group(target, effects))
        # The first effect is the skill itself: it draws for a critical hit, and silence doesn't stop it.
        groups[0]["effect"][0]["CheckAddEffect"] = False
        self.rows["SkillData"].append({"skillID": number, "skillType": SKILL_TYPES.get(kind, 0), "skill": groups})
        return self.rows["SkillData"][-1], self.phrases.join(".sentences", sentences)

    def add_passive(self, number, triggers, body):
        """Its holder uses the skill of the same number. Answers when, in words."""
        rows, words = [], []
        for trigger in triggers:
            name, _, value = trigger.partition("=")
            amount = float(value or 0)
            field = {"floatValue": amount} if "." in value else {"intValue": int(amount)}
            rows.append({"type": value_of("PassiveActiveType", name)} | field)
            words.append(self.phrases.of_values(name, {"EffectPer": amount}))
        # The attack may have felled "that enemy", and a shot at the fallen one would spend the turn's only use.
        if "DeffecnceEnermyUnit" in body:
            rows.append({"type": value_of("PassiveActiveType", "ConditionTargetHPMT"), "floatValue": 0.001})
        group = {"targetGroup": [{"type": value_of("PassiveTargetType", "TargetMe")}], "activeGroup": rows,
                 "effectGroup": [{"type": value_of("PassiveEffectType", "ActiveSkill"), "intValue": number}]}
        self.rows["PassiveEffect"].append({"passiveID": number, "targetEffectGroup": [group]})
        return self.phrases.join(".list", words)

    def add_card(self, number, kind, title, description, icon):
        card = {"NameID": title, "DescID": description, "IconID": icon}
        if kind == "passive":
            self.rows["SkillPassiveInfo"].append({"PassiveSkillID": number} | card)
            return
        self.rows["SkillActiveInfo"].append({"ActiveSkillID": number} | card)
        if kind == "special":
            self.rows["SpecialSkillList"].append({"SpecialSkillID": number, "SpecialSkillName": title, "SpecialSkillDesc": description,
                                                  "SkillGauge": 100, "ActiveSkillID": number, "IconID": icon})


@cache
def kits():
    return Kits()
