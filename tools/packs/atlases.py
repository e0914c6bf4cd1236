"""Lays finished sprites out on pages."""

import math

import numpy
from PIL import Image

from .packs import Pack
from .pictures import encoded, is_opaque
from .sources import SourceError
from .workshop import made_file

PAGE_SIDE = 2048
# Each sprite's rim is repeated this far, and areas begin and end on multiples of it, so that filtering never reaches a neighbour:
# not even in the smaller copies, where one pixel stands for up to 4 x 4.
GUTTER = 4


def atlas(recipe):
    """The atlas's description and its pages, as one zip. Sprites of equal recipes share their pixels."""
    name, sprites = recipe["name"], recipe["sprites"]
    pictures = {sprite["picture"]: Image.open(made_file(sprite["picture"])).copy() for sprite in sprites.values()}
    pages = laid_out(pictures)

    entries = Pack()
    page_names = [f"{name}.{number}.png" for number in range(len(pages))]
    areas = {}
    for number, corners in enumerate(pages):
        entries.add(page_names[number], painted(corners, pictures))
        for key, (x, y) in corners.items():
            width, height = pictures[key].size
            areas[key] = {"page": number, "x": x + GUTTER, "y": y + GUTTER, "width": width, "height": height}

    rows = [
        {"name": sprite_name, **areas[sprite["picture"]], "slice": sprite["slice"], "density": sprite["density"]}
        | ({"hollow": True} if is_hollow(pictures[sprite["picture"]], sprite["slice"]) else {})
        | flat_parts(pictures[sprite["picture"]], sprite["slice"])
        for sprite_name, sprite in sorted(sprites.items())
    ]
    entries.add_json(f"{name}.spriteatlas", {"pages": page_names, "sprites": rows})
    return entries.zipped()


def is_hollow(picture, borders):
    """Whether it is a frame with nothing inside its borders."""
    left, top, right, bottom = (int(border) for border in borders)
    middle = numpy.asarray(picture.convert("RGBA"))[top : picture.height - bottom, left : picture.width - right, 3]
    return any(borders) and not middle.any()


def flat_parts(picture, borders):
    """Which of the nine parts between the borders are all of the middle's opaque colour, as keys of the sprite's row."""
    left, top, right, bottom = (int(border) for border in borders)
    pixels = numpy.asarray(picture.convert("RGBA"))[::-1]
    across = [0, left, picture.width - right, picture.width]
    up = [0, bottom, picture.height - top, picture.height]
    if not any(borders) or across[1] >= across[2] or up[1] >= up[2] or pixels[bottom, left, 3] != 255:
        return {}
    color = pixels[bottom, left]

    def is_flat(column, row):
        # Filtering reaches one pixel into the neighbouring parts.
        part = pixels[max(up[row] - 1, 0) : up[row + 1] + 1, max(across[column] - 1, 0) : across[column + 1] + 1]
        return (part == color).all()

    parts = sum(1 << (3 * row + column) for row in range(3) for column in range(3) if is_flat(column, row))
    return {"flatParts": parts, "flatColor": "#" + bytes(color[:3]).hex().upper()} if parts else {}


def padded_size(picture):
    return tuple((math.ceil(side / GUTTER) + 2) * GUTTER for side in picture.size)


def laid_out(pictures):
    """Shelves from the top down, the tallest pictures first. For each page: the top left corners by key."""
    pages = [{}]
    x = y = shelf_height = 0
    for key in sorted(pictures, key=lambda key: -pictures[key].height):
        width, height = padded_size(pictures[key])
        if max(width, height) > PAGE_SIDE:
            raise SourceError(f"a sprite of {pictures[key].size} pixels is larger than a page")
        if x + width > PAGE_SIDE:
            x, y, shelf_height = 0, y + shelf_height, 0
        if y + height > PAGE_SIDE:
            pages.append({})
            x = y = shelf_height = 0
        pages[-1][key] = (x, y)
        x += width
        shelf_height = max(shelf_height, height)
    return pages


def painted(corners, pictures):
    ends = [numpy.add(corner, padded_size(pictures[key])) for key, corner in corners.items()]
    opaque = all(is_opaque(pictures[key]) for key in corners)
    page = Image.new("RGBA", tuple(numpy.max(ends, axis=0)), (0, 0, 0, 255 if opaque else 0))
    for key, corner in corners.items():
        width, height = padded_size(pictures[key])
        after = height - GUTTER - pictures[key].height, width - GUTTER - pictures[key].width
        pixels = numpy.pad(numpy.asarray(pictures[key]), ((GUTTER, after[0]), (GUTTER, after[1]), (0, 0)), mode="edge")
        page.paste(Image.fromarray(pixels), corner)
    return encoded(page)
