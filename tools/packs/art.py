"""Has the recipes' orders made, and puts the results into their packs."""

import io
import zipfile
from collections import defaultdict
from pathlib import Path

from .sources import SourceError, expect
from .workshop import Job, make_all

# Maker and extension by kind of order, the slowest first. A sound's name carries its own extension.
MAKERS = {
    "movies": ("media.movie", ".mp4"),
    "sounds": ("media.sound", ""),
    "pictures": ("pictures.picture", ".png"),
    "sprites": ("pictures.sprite", ""),
}


def add_art(orders, packs, problems):
    """Gives back the movies and pictures that belong to no pack, by file name."""
    jobs = []
    for order in orders:
        with problems.at(order.place):
            if order.kind == "entries":
                packs[order.pack].add_json(order.name, order.recipe, order.place)
            else:
                jobs.append((order, job_of(order)))
    jobs.sort(key=lambda pair: list(MAKERS).index(pair[0].kind))
    make_all([job for _, job in jobs], problems)

    plain = {}
    atlases = defaultdict(dict)
    for order, job in jobs:
        if not job.is_made:
            continue
        name = order.name + MAKERS[order.kind][1]
        with problems.at(order.place):
            if order.kind == "sprites":
                add_sprite(atlases[order.pack, order.atlas.lower()], order, job)
            elif order.pack:
                packs[order.pack].add(name, job.result())
            else:
                plain[name] = job.result()
    add_atlases(atlases, packs, problems)
    return plain


def job_of(order):
    recipe = dict(expect(order.recipe, dict))
    recipe.pop("slice", None)
    if order.kind == "sounds":
        recipe["format"] = Path(order.name).suffix
    return Job(MAKERS[order.kind][0], recipe, order.place)


def add_sprite(atlas, order, job):
    if order.name in atlas:
        raise SourceError(f"the atlas {order.atlas} already has this sprite")
    borders = order.recipe.get("slice", [0, 0, 0, 0])
    if not isinstance(borders, list) or len(borders) != 4 or not all(isinstance(border, int) for border in borders):
        raise SourceError("slice: four whole numbers are expected")
    density = order.recipe.get("density", 1)
    atlas[order.name] = {"picture": job.key, "slice": [border * density for border in borders], "density": density}


def add_atlases(atlases, packs, problems):
    jobs = [
        (pack, Job("atlases.atlas", {"name": name, "sprites": sprites}, f"atlas {pack}:{name}"))
        for (pack, name), sprites in atlases.items()
    ]
    make_all([job for _, job in jobs], problems)
    for pack, job in jobs:
        with problems.at(job.place), zipfile.ZipFile(io.BytesIO(job.result())) as entries:
            for name in entries.namelist():
                packs[pack].add(name, entries.read(name))
