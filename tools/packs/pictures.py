"""Paints a picture by its recipe: each key is a step, and the steps run in the order in which they are written.

Lengths are interface units; the recipe's "density" says how many pixels make one.
"""

import io

import cairosvg
import numpy
from PIL import Image, ImageChops, ImageColor, ImageDraw, ImageFilter, ImageFont, ImageOps

from .packages import locate
from .sources import SourceError, expect

FONTS = {"title": "Vollkorn-ExtraBold.ttf", "body": "NotoSansCJK-Bold.ttc"}
NIGHT = "#0B151C"
JPEG_QUALITY = 88
# Shapes are drawn this much larger and then shrunk, which smooths their edges.
OVERSAMPLING = 4
# Height of a stand's ellipse over its width.
STAND_FLATNESS = 0.26
# An edge cuts a painting that covers this share of it; that then fades over the other share of its size.
CUT_EDGE_SHARE = 0.15
CUT_EDGE_FADE = 0.16
# Towards the top of what a side cuts, the fade leans in by this share of the width. An upright one would still look cut.
CUT_SIDE_LEAN = 0.15


def sprite(recipe):
    """Without loss and without effort: it is only read again to be laid on a page."""
    return saved(paint(recipe), format="TIFF")


def picture(recipe):
    return encoded(paint(recipe))


def encoded(image):
    if is_opaque(image):
        return saved(image.convert("RGB"), format="JPEG", quality=JPEG_QUALITY)
    return saved(image, format="PNG", compress_level=3, icc_profile=None)  # some paintings bring a faulty one


def is_opaque(image):
    return image.getchannel("A").getextrema()[0] == 255


def saved(image, **options):
    buffer = io.BytesIO()
    image.save(buffer, **options)
    return buffer.getvalue()


def paint(recipe, density=1):
    steps = dict(expect(recipe, dict))
    painter = Painter(steps.pop("density", density))
    if next(iter(steps), None) not in FIRST_STEPS:
        raise SourceError(f"a picture begins with one of {', '.join(FIRST_STEPS)}")
    for name, argument in steps.items():
        if name not in STEPS:
            raise SourceError(f'"{name}" is none of {", ".join(STEPS)}')
        try:
            painter.image = STEPS[name](painter, argument)
        except (SourceError, OSError, SyntaxError, TypeError, ValueError) as error:
            raise SourceError(f"{name}: {error}") from None
    return painter.image


def lean_at_left(solid):
    height, width = solid.shape
    top = solid[:, : width // 3].any(axis=1).argmax()
    rise = numpy.clip((height - numpy.arange(height)) / (height - top), 0, 1)
    return CUT_SIDE_LEAN * rise[:, None] ** 2


class Painter:
    """Each step takes its argument from the recipe and gives the next picture."""

    def __init__(self, density):
        self.density = density
        self.image = None

    def pixels(self, lengths):
        return tuple(round(length * self.density) for length in lengths)

    def with_alpha(self, mask):
        image = self.image.copy()
        image.putalpha(ImageChops.multiply(image.getchannel("A"), mask))
        return image

    def load(self, name):
        file = locate(name)
        if file.suffix == ".svg":
            file = io.BytesIO(cairosvg.svg2png(file.read_bytes(), scale=self.density))
        return Image.open(file).convert("RGBA")

    def draw(self, argument):
        name, height = argument
        drawing = cairosvg.svg2png(locate(name).read_bytes(), output_height=round(height * self.density))
        return Image.open(io.BytesIO(drawing)).convert("RGBA")

    def blank(self, argument):
        width, height, *color = argument
        return Image.new("RGBA", self.pixels((width, height)), color[0] if color else 0)

    def text(self, argument):
        words, font_name, size = argument
        font = ImageFont.truetype(FONTS[font_name], round(size * self.density))
        left, top, right, bottom = font.getbbox(str(words))
        image = Image.new("RGBA", (right - left, bottom - top), "#FFFFFF00")
        ImageDraw.Draw(image).text((-left, -top), str(words), font=font, fill="white")
        return image

    def crop(self, percentages):
        left, top, width, height = (share / 100 for share in percentages)
        box = numpy.multiply((left, top, left + width, top + height), self.image.size * 2)
        return self.image.crop(tuple(box.round()))

    def face(self, argument):
        (x, y, window), size = argument["at"], self.pixels(argument["size"])
        width = self.image.width * window / 100 * argument.get("widen", 1)
        height = width * size[1] / size[0]
        left = self.image.width * x / 100 - width / 2
        top = self.image.height * y / 100 - height * argument.get("level", 0.5)
        # The painting ends at its foot: that edge must stay out of sight.
        top = min(top, self.image.height - height)
        return self.image.crop((left, top, left + width, top + height)).resize(size, Image.LANCZOS)

    def cover(self, argument):
        width, height, *level = argument
        return ImageOps.fit(self.image, self.pixels((width, height)), Image.LANCZOS, centering=(0.5, *(level or [0.5])))

    def fit(self, size):
        return ImageOps.contain(self.image, self.pixels(size), Image.LANCZOS)

    def flip(self, wanted):
        return ImageOps.mirror(self.image) if wanted else self.image

    def turn(self, degrees):
        return self.image.rotate(-degrees, Image.BICUBIC, expand=True)

    def blur(self, radius):
        return self.image.filter(ImageFilter.GaussianBlur(radius * self.density))

    def darken(self, share):
        night = Image.new("RGBA", self.image.size, NIGHT)
        night.putalpha(self.image.getchannel("A"))
        return Image.blend(self.image, night, share)

    def tint(self, color):
        return ImageChops.multiply(self.image, Image.new("RGBA", self.image.size, ImageColor.getcolor(color, "RGBA")))

    def key_out(self, border):
        """For icons painted on black: cuts the frame off, makes darkness transparent and softens the rim."""
        pixels = numpy.array(ImageOps.crop(self.image, border))
        height, width = pixels.shape[:2]
        alpha = numpy.clip(7.0 * (pixels[..., :3].max(axis=2).astype(int) - 5), 0, pixels[..., 3])
        across, down = numpy.meshgrid(numpy.linspace(-1, 1, width), numpy.linspace(-1, 1, height))
        from_centre = (across**4 + down**4) ** 0.25
        pixels[..., 3] = alpha * numpy.clip((1.02 - from_centre) / 0.2, 0, 1)
        return Image.fromarray(pixels)

    def round(self, radius):
        mask = Image.new("L", tuple(side * OVERSAMPLING for side in self.image.size))
        ImageDraw.Draw(mask).rounded_rectangle((0, 0, *mask.size), radius * self.density * OVERSAMPLING, fill=255)
        return self.with_alpha(mask.reduce(OVERSAMPLING))

    def foot(self, stand_width):
        """Centres the figure over the middle of its lowest row, and cuts it along the front of a stand that lies there."""
        self.image = self.without_cut_edges(("left", "top"), CUT_EDGE_FADE)
        solid = numpy.asarray(self.image.getchannel("A")) > 128
        lowest = numpy.flatnonzero(solid.any(axis=1))[-1]
        columns = numpy.flatnonzero(solid[lowest])
        middle = (columns[0] + columns[-1]) // 2
        reach = max(middle, self.image.width - middle)
        self.image = self.image.crop((middle - reach, 0, middle + reach, lowest + 1))

        radius = stand_width * self.density / 2
        across = numpy.minimum(numpy.abs(numpy.arange(2 * reach) - reach) / radius, 1)
        edge = lowest - radius * STAND_FLATNESS * (1 - numpy.sqrt(1 - across**2))
        above = numpy.clip(edge - numpy.arange(lowest + 1)[:, None] + 0.5, 0, 1)
        return self.with_alpha(Image.fromarray((above * 255).astype(numpy.uint8)))

    def fade_edges(self, share):
        return self.without_cut_edges(("left", "top", "right", "bottom"), share)

    def without_cut_edges(self, edges, share):
        """Where a painting runs into one of these edges, it fades out towards that."""
        solid = numpy.asarray(self.image.getchannel("A")) > 128
        down, across = (numpy.linspace(0, 1, side) for side in solid.shape)
        along = {
            "left": (solid[:, 0], across[None, :] - lean_at_left(solid)),
            "top": (solid[0], down[:, None]),
            "right": (solid[:, -1], 1 - across[None, :] - lean_at_left(solid[:, ::-1])),
            "bottom": (solid[-1], 1 - down[:, None]),
        }
        kept = numpy.ones(solid.shape)
        for edge, distance in map(along.get, edges):
            if edge.mean() > CUT_EDGE_SHARE:
                kept *= numpy.clip(distance / share, 0, 1) ** 1.5
        return self.with_alpha(Image.fromarray((kept * 255).astype(numpy.uint8)))

    def outline(self, argument):
        """A rim of night around the shape, and the same again lower down."""
        width, drop = self.pixels(argument)
        shape = ImageOps.expand(self.image, (width, width, width, width + drop))
        rim = shape.getchannel("A")
        for step in range(width):
            # Growing in a square and in a cross by turns keeps corners round.
            grown = [ImageChops.offset(rim, x, y) for x in (-1, 0, 1) for y in (-1, 0, 1) if step % 2 or not (x and y)]
            rim = Image.fromarray(numpy.max([numpy.asarray(part) for part in grown], axis=0))
        lowered = [numpy.asarray(ImageChops.offset(rim, 0, y)) for y in range(drop + 1)]
        ground = Image.new("RGBA", shape.size, NIGHT)
        ground.putalpha(Image.fromarray(numpy.max(lowered, axis=0)))
        return Image.alpha_composite(ground, shape)

    def over(self, layers):
        image = self.image
        for recipe in expect(layers, list):
            steps = dict(expect(recipe, dict))
            right, down = self.pixels(steps.pop("at", (0, 0)))
            layer = paint(steps, self.density)
            sheet = Image.new("RGBA", image.size)
            sheet.paste(layer, ((image.width - layer.width) // 2 + right, (image.height - layer.height) // 2 + down))
            image = Image.alpha_composite(image, sheet)
        return image


FIRST_STEPS = {"from": Painter.load, "draw": Painter.draw, "blank": Painter.blank, "text": Painter.text}
STEPS = FIRST_STEPS | {
    "crop": Painter.crop,
    "face": Painter.face,
    "cover": Painter.cover,
    "fit": Painter.fit,
    "flip": Painter.flip,
    "turn": Painter.turn,
    "blur": Painter.blur,
    "darken": Painter.darken,
    "tint": Painter.tint,
    "keyOut": Painter.key_out,
    "round": Painter.round,
    "foot": Painter.foot,
    "fadeEdges": Painter.fade_edges,
    "outline": Painter.outline,
    "over": Painter.over,
}
