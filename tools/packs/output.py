"""The content server's files, and the writing of all results."""

import fnmatch
import gzip
import shutil
import zlib

from .packs import Pack, dependencies
from .sources import files_below, json_bytes, write_file

OUTPUT_FOLDERS = ("shipped", "cdn", "server_tables")
FIRST_LABEL = "LEVEL0"
SECOND_LABEL = "LEVEL1"
DEFAULT_LABEL = "DEFAULT"


def content_files(packs, movies, platform, labels):
    """Everything below the content base, by path: packs, movies and the three lists that describe them."""
    manifest = Pack()
    needs = [{"name": name, "dependencies": dependencies(name, packs)} for name in sorted(packs)]
    manifest.add_json("AssetBundleManifest.manifest", {"packs": needs})
    packs = dict(sorted(packs.items())) | {platform: manifest}
    zips = {name: pack.zipped() for name, pack in packs.items()}

    labels = pack_labels(needs, labels) | {platform: FIRST_LABEL}
    pack_rows = [patch_row(name, data, True, labels[name]) for name, data in zips.items()]
    movie_rows = [patch_row(name, data, False, FIRST_LABEL) for name, data in sorted(movies.items())]
    assets = [{"assetbundleName": name, "assetList": sorted(pack.entries)} for name, pack in packs.items()]
    return {
        **{f"{platform}/{name}": data for name, data in zips.items()},
        **{f"movie/{name}": data for name, data in movies.items()},
        f"downloadInfo{platform}.json": patch_list(pack_rows),
        "copyMovie.json": patch_list(movie_rows),
        "assetList.json.gz": gzip.compress(json_bytes({"list": assets}), mtime=0),
    }


def pack_labels(needs, patterns):
    """The download group of each pack. What a pack of the start-up needs is fetched at the start-up too."""
    def label_of(name):
        return next((label for pattern, label in patterns.items() if fnmatch.fnmatchcase(name, pattern)), DEFAULT_LABEL)

    at_start = (FIRST_LABEL, SECOND_LABEL)
    labels = {pack["name"]: label_of(pack["name"]) for pack in needs}
    needed = {name for pack in needs if labels[pack["name"]] in at_start for name in pack["dependencies"]}
    return labels | {name: SECOND_LABEL for name in needed if labels[name] not in at_start}


def patch_row(path, data, is_pack, label):
    return {"assetbundle": is_pack, "path": path, "crc": zlib.crc32(data), "mb": len(data), "label": label}


def patch_list(rows):
    return json_bytes({"manifestCRC": "", "patchlist": rows})


def write_tree(out, files):
    """Writes the files that differ, and removes those that no source gives any more."""
    wanted = {out / name: data for name, data in files.items()}
    for folder in OUTPUT_FOLDERS:
        for file in files_below(out / folder):
            if file not in wanted:
                file.unlink()
    for file, data in wanted.items():
        if file.is_dir():
            shutil.rmtree(file)
        if not file.exists() or file.read_bytes() != data:
            write_file(file, data)
