"""The whole build, from the sources to the files of shipped/ and cdn/."""

from collections import defaultdict
from pathlib import PurePosixPath

from .art import add_art
from .kits import KITS, kits
from .output import content_files, patch_list
from .packs import BUILT_IN, Pack
from .recipes import read_orders
from .sources import CONTENT, RES, SETTINGS, SourceError, files_below, json_bytes, read_json
from .tables import add_tables, read_texts
from .text_ids import numbered

TABLE_KEY_BYTES = 32
# Folders of res/ that are built from, not copied.
SOURCE_FOLDERS = ("art", "texts")


def build(problems):
    """Every file that can be made, by its path below the output folder; and the packs in them, by name."""
    packs = defaultdict(Pack)
    add_built_in(packs[BUILT_IN], problems)
    made_tables, made_texts = read_kits(problems)
    add_sample_packs(packs, made_texts, problems)
    orders = read_orders(RES / "art", BUILT_IN, problems) + read_orders(CONTENT / "art", None, problems)
    plain = add_art(orders, packs, problems)
    movies = {name: data for name, data in plain.items() if name.endswith(".mp4")}

    built_in = packs.pop(BUILT_IN)
    files = {"shipped/res.zip": built_in.zipped()}
    with problems.at(SETTINGS):
        platform, key = read_settings()
        add_tables(CONTENT / "tables", made_tables, packs, key, problems)
        drop_nested(packs, problems)
        files["shipped/settings.json"] = SETTINGS.read_bytes()
        files[f"shipped/{platform}/downloadInfo{platform}.json"] = patch_list([])
        content = content_files(packs, movies, platform, read_labels(problems))
        files |= {f"cdn/content/{name}": data for name, data in content.items()}

    files |= {f"cdn/pictures/{name}": data for name, data in plain.items() if name not in movies}
    info = CONTENT / "info"
    files |= {f"cdn/{file.relative_to(info)}": file.read_bytes() for file in files_below(info)}
    for file in files_below(CONTENT / "server"):
        with problems.at(file):
            files[f"server_tables/{file.name}"] = json_bytes(numbered(read_json(file, list)))
    return files, {**packs, BUILT_IN: built_in}


def read_settings():
    settings = read_json(SETTINGS, dict)
    platform, key = settings.get("platform"), settings.get("tableKey")
    if platform not in ("Android", "iOS"):
        raise SourceError('platform: "Android" or "iOS" is expected')
    if not isinstance(key, str) or len(key.encode()) != TABLE_KEY_BYTES:
        raise SourceError(f"tableKey: a text of {TABLE_KEY_BYTES} bytes is expected")
    return platform, key


def read_kits(problems):
    with problems.at(KITS):
        return kits().tables, kits().texts
    return {}, {}


def read_labels(problems):
    file = CONTENT / "labels.json"
    with problems.at(file):
        return read_json(file, dict)
    return {}


def add_built_in(pack, problems):
    for file in files_below(RES):
        name = file.relative_to(RES)
        if name.parts[0] not in SOURCE_FOLDERS:
            with problems.at(file):
                pack.add_file(str(name), file)
    for language, rows in read_texts(RES / "texts", problems).items():
        pack.add_json(f"string/{language}.json", rows)


def add_sample_packs(packs, made_texts, problems):
    folder = CONTENT / "packs"
    for file in files_below(folder):
        with problems.at(file):
            if file.parent == folder:
                raise SourceError("it lies in no pack's folder")
            packs[str(file.parent.relative_to(folder))].add_file(file.name, file)
    for language, rows in read_texts(CONTENT / "texts", problems, made_texts).items():
        packs["script/string"].add_json(f"av_string_{language}.json", {"strlist": rows})


def drop_nested(packs, problems):
    """A pack is a file, so its name can't be the folder of another."""
    for name in sorted(packs):
        for parent in map(str, PurePosixPath(name).parents):
            if parent in packs:
                problems.add(f"pack {name}", f'"{parent}" is a pack itself')
                packs.pop(name, None)
