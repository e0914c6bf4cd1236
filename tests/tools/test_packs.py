"""Runs the pack builder on small worlds of its own."""

import base64
import gzip
import io
import json
import os
import subprocess
import sys
import tempfile
import unittest
import zipfile
import zlib
from pathlib import Path

from cryptography.hazmat.primitives.ciphers import Cipher, algorithms, modes
from PIL import Image

ROOT = Path(__file__).resolve().parents[2]
KEY = "0123456789abcdef0123456789abcdef"


def square(color):
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8" fill="{color}"/></svg>'


class PackBuilderTest(unittest.TestCase):
    def setUp(self):
        self.world = Path(self.enterContext(tempfile.TemporaryDirectory()))
        self.content = self.world / "out/cdn/content"
        self.write("../settings.json", {"platform": "Android", "tableKey": KEY})
        self.write("labels.json", {"script/*": "LEVEL1"})

    def write(self, name, value):
        file = Path(os.path.normpath(self.world / "sample/content" / name))
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(value if isinstance(value, str) else json.dumps(value))
        return file

    def build(self, *arguments, status=0, out="out", cache="cache"):
        environment = os.environ | {"PYTHONPATH": str(ROOT), "XDG_CACHE_HOME": str(self.world / cache)}
        command = [sys.executable, "-m", "tools.packs", out, *arguments]
        result = subprocess.run(command, cwd=self.world, env=environment, capture_output=True, text=True)
        self.assertEqual(result.returncode, status, result.stderr)
        return result.stderr

    def entry(self, pack, name):
        with zipfile.ZipFile(self.content / "Android" / pack) as archive:
            return archive.read(name)

    def sprite(self, name):
        """The sprite's row in the atlas ui:icons, and the colour of its top left pixel."""
        atlas = json.loads(self.entry("ui", "icons.spriteatlas"))
        row = next(row for row in atlas["sprites"] if row["name"] == name)
        page = Image.open(io.BytesIO(self.entry("ui", atlas["pages"][row["page"]])))
        return row, page.getpixel((row["x"], row["y"]))

    def test_tables_are_joined_and_encrypted_and_texts_fall_back_to_english(self):
        self.write("tables/unit/UnitList.a.json", [{"id": 2}])
        self.write("tables/unit/UnitList.json", [{"id": 1}])
        self.write("tables/dungeon/Layouts.json", {"data": [1]})
        self.write("tables/dungeon/Layouts.more.json", {"data": [2]})
        self.write("texts/a.json", {"80": {"en": "Yes", "ko": "예"}})
        self.build("--keep-going")

        marker, _, body = self.entry("script/unit", "unitlist.json").partition(b":")
        plain = Cipher(algorithms.AES(KEY.encode()), modes.CBC(bytes(16))).decryptor().update(base64.b64decode(body))
        self.assertEqual((marker, json.loads(plain[: -plain[-1]])), (b"vorun", [{"id": 1}, {"id": 2}]))
        self.assertEqual(json.loads(self.entry("script/dungeon", "layouts.json")), {"data": [1, 2]})
        for language, text in (("korean", "예"), ("french", "Yes")):
            table = json.loads(self.entry("script/string", f"av_string_{language}.json"))
            self.assertEqual(table, {"strlist": [{"id": 80, "str": text}]})

    def test_french_marks_and_numbers_keep_their_spaces(self):
        french = "« Prêt » ? Encore 50 000 points, soit 5 %, en {0} h : allez-y !"
        self.write("texts/a.json", {"80": dict.fromkeys(("en", "ko", "ja", "zh"), "{0}") | {"fr": french}})
        self.build()
        table = json.loads(self.entry("script/string", "av_string_french.json"))
        kept = "«_Prêt_»_? Encore 50_000 points, soit 5_%, en {0}_h_: allez-y_!".replace("_", "\u00a0")
        self.assertEqual(table["strlist"][0]["str"], kept)

    def test_lists_describe_the_files_and_their_dependencies(self):
        self.write("packs/scenes/hub/Hub.scene.json", {"+Row": "common:Row", "+Panel": {"template": "res:Panel"}})
        self.write("../../res/Panel.prefab.json", {})
        self.write("packs/common/Row.prefab.json", {"template": "script/test:Cell", "name": "common:Row"})
        self.write("packs/script/test/Cell.prefab.json", {"template": "common:Row"})
        self.build()

        rows = json.loads((self.content / "downloadInfoAndroid.json").read_text())["patchlist"]
        labels = {"Android": "LEVEL0", "common": "LEVEL1", "scenes/hub": "DEFAULT", "script/test": "LEVEL1"}
        self.assertLessEqual(labels.items(), {row["path"]: row["label"] for row in rows}.items())
        for row in rows:
            data = (self.content / "Android" / row["path"]).read_bytes()
            self.assertEqual((row["crc"], row["mb"]), (zlib.crc32(data), len(data)))
        manifest = json.loads(self.entry("Android", "assetbundlemanifest.manifest"))["packs"]
        self.assertIn({"name": "scenes/hub", "dependencies": ["common", "script/test"]}, manifest)
        self.assertIn({"name": "common", "dependencies": ["script/test"]}, manifest)
        assets = json.loads(gzip.decompress((self.content / "assetList.json.gz").read_bytes()))["list"]
        self.assertIn({"assetbundleName": "scenes/hub", "assetList": ["hub.scene"]}, assets)

    def test_an_atlas_names_the_parts_that_are_of_one_colour(self):
        dot = '<rect width="2" height="2" fill="#FFF"/></svg>'
        self.write("art/square.svg", square("#FF0000").replace("</svg>", dot))
        drawing = {"from": "sample/content/art/square.svg", "slice": [3, 3, 3, 3]}
        self.write("art/a.json", [{"pack": "ui", "atlas": "Icons", "sprites": {"square": drawing}}])
        self.build()
        row, _ = self.sprite("square")
        self.assertEqual((row["flatParts"], row["flatColor"]), (0b110_111_111, "#FF0000"))

    def test_an_atlas_follows_its_sources_and_builds_are_reproducible(self):
        drawing = {"from": "sample/content/art/square.svg", "density": 2, "slice": [1, 2, 3, 0]}
        sheets = {"Sheet_{key:03} Twin_{key}": {"blank": [1100, 1100, "{value}"]}}
        colors = {"1": "#01020380", "2": "#04050680"}
        self.write("art/square.svg", square("#FF0000"))
        self.write("art/a.json", [{"pack": "ui", "atlas": "Icons", "sprites": {"square": drawing, "gap": {"blank": [2, 2]}}}])
        self.write("art/b.json", [{"pack": "ui", "atlas": "Icons", "for": colors, "sprites": sheets}])
        gone = self.write("packs/old/Old.prefab.json", {})
        self.build()
        row, color = self.sprite("square")
        self.assertEqual((row["width"], row["slice"], row["density"], color), (16, [2, 4, 6, 0], 2, (255, 0, 0, 255)))
        self.assertEqual([self.sprite(name)[1] for name in ("Sheet_001", "Twin_2")], [(1, 2, 3, 128), (4, 5, 6, 128)])

        self.write("art/square.svg", square("#0000FF"))
        gone.unlink()
        self.build()
        self.assertEqual(self.sprite("square")[1], (0, 0, 255, 255))
        self.assertFalse((self.content / "Android/old").exists())

        self.build(out="again", cache="empty")
        patch_list = "cdn/content/downloadInfoAndroid.json"
        self.assertEqual((self.world / "out" / patch_list).read_text(), (self.world / "again" / patch_list).read_text())

    def test_faults_name_their_place_and_keep_going_builds_the_rest(self):
        def pictures(recipe):
            return [{"pack": "ui", "pictures": {"bad": recipe}}]

        faults = {
            "tables/unit/Cut.json": ('[\n{"id": 1},', "line 2"),
            "texts/b.json": ({"80": {"en": "Again"}}, "80: the id is already taken in sample/content/texts/a.json"),
            "packs/ui/Twice.prefab.json": ('{"size": 1, "size": 2}', '"size" stands twice'),
            "art/file.json": (pictures({"from": "nowhere.png"}), 'bad: from: there is no file "nowhere.png"'),
            "art/step.json": (pictures({"blank": [2, 2], "shine": 1}), 'bad: "shine" is none of'),
            "art/row.json": (pictures({"from": "{value}"}), "group 1: {value}"),
        }
        self.write("texts/a.json", {"80": {"en": "Yes"}})
        self.write("packs/ui/Good.prefab.json", {})
        for name, (source, _) in faults.items():
            self.write(name, source)

        errors = self.build(status=1)
        self.assertFalse(self.content.exists())
        for name, (_, reason) in faults.items():
            self.assertIn(f"sample/content/{name}: {reason}", errors)
        for _ in range(2):
            self.assertEqual(self.build("--keep-going"), errors)
        self.assertEqual(self.entry("ui", "good.prefab"), b'{"name":"Good"}')

    def test_the_checker_finds_what_leads_nowhere_and_nothing_else(self):
        text = dict.fromkeys(("en", "ko", "ja", "fr", "zh"), "{0} of {1}")
        rules = """
kind = Kinds.id ui:icons/kind_{0:02}
Heroes  name -> text
        kind if wild=0 -> kind
*       cost?_a+cost?_b -> Kinds.id+sub
Heroes  renamed -> text
"""
        heroes = [
            {"name": 80, "kind": 1, "wild": 0, "cost1_a": 1, "cost2_a": 2, "cost2_b": 5},
            {"name": "@hero.name", "kind": 9, "wild": 1},
            {"name": 83, "kind": 2, "wild": 0, "more": [{"cost1_a": 2}]},
        ]
        label = {"text": 84, "Label": {"text": "a:b", "color": "#F7E9CB80"}, "+": ["Lost", {"text": "gone", "size": [1, 1]}]}
        self.write("references.txt", rules.replace("Heroes  renamed", "Heroes  name"))
        self.write("tables/unit/Heroes.json", heroes[:2])
        self.write("tables/unit/Kinds.json", [{"id": 1}, {"id": 2, "sub": 5}])
        self.write("texts/a.json", {"80": text | {"ko": "{1}{0}"}, "hero.name": text})
        self.write("art/a.json", [{"pack": "ui", "atlas": "Icons", "sprites": {"kind_01": {"blank": [2, 2]}}}])
        self.write("../../src/a.cpp", "constexpr std::int32_t YesText = 80; // GetString(99)")
        self.build()

        code = '\nconstexpr std::array RoleNames{80, 85};\nPlay("sfx_Gone");\nShow("hero.name"_text, "lost"_text, "Gone"_popup);'
        self.write("../../src/a.cpp", code)
        self.assertEqual(
            self.build(status=1).splitlines(),
            [
                "error: src/a.cpp: line 2: there is no text 85",
                'error: src/a.cpp: line 4: there is no text "lost"',
                "error: src/a.cpp: line 4: there is no popup Gone",
                "error: src/a.cpp: line 3: there is no sound/effectsound:sfx_Gone",
            ],
        )

        self.write("references.txt", rules)
        self.write("tables/unit/Heroes.json", heroes)
        self.write("tables/unit/Stray.json", [{"id": 1}])
        self.write("terms.txt", "~ team | 팀 | チーム | équipe | 隊伍\nKey (of a chest) | 열쇠 | 鍵/カギ | clé | 鑰匙\n")
        keys = {"en": "Two keys for a team", "ko": "열쇠 2개", "ja": "カギ2個", "fr": "Deux Clés", "zh": "鎖匙"}
        self.write("texts/b.json", {"81": text | {"fr": "{0}"}, "82": text | {"zh": "", "ja": "{0} / {1}"}, "86": keys})
        self.write("packs/ui/Box.prefab.json", {"template": "ui:Gone", "Image": {"sprite": "ui:icons/kind_01"}, "+Title": label})
        self.write("../../res/theme/palette.json", {"cream": "#F7E9CB"})
        self.assertCountEqual(
            self.build(status=1).replace("error: sample/content/", "").splitlines()[:-4],
            [
                "tables/unit/Heroes.json: row 3, field name: there is no text 83",
                "tables/unit/Heroes.json: row 3, field kind: there is no ui:icons/kind_02",
                "tables/unit/Heroes.json: row 3, more, row 1, field cost1_a: 2+-1 is not in Kinds.id+sub",
                "references.txt: line 6: no row of Heroes has a column renamed",
                "references.txt: no rule speaks of the table Stray",
                "packs/ui/Box.prefab.json: field template: there is no ui:Gone",
                "packs/ui/Box.prefab.json: +Title, field text: there is no text 84",
                "packs/ui/Box.prefab.json: +Title, field +: there is no res:theme/Lost",
                'packs/ui/Box.prefab.json: +Title, Label, field color: #F7E9CB80 is called "cream"',
                'packs/ui/Box.prefab.json: +Title, +, field text: there is no text "gone"',
                'packs/ui/Box.prefab.json: +Title, +, field size: write it as "at": "top-left 24,-24 64x64"',
                'texts/b.json: 81: "fr" has the places {0}, "en" has {0} {1}',
                'texts/b.json: 82: "ja" has spaces in a count: write it as "3/10"',
                'texts/b.json: 82: "zh" is missing',
                'texts/b.json: 86: "zh" says none of 鑰匙: see terms.txt',
            ],
        )
        self.assertEqual(len(self.build("--keep-going").splitlines()), 5)
