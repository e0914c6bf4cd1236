/*
 * Caches rasterised glyphs on shared texture pages. Find rounds the pen to steps and looks for the
 * key; on a miss the face draws the glyph, and Store puts it on a shelf of the newest page. Only
 * that page is filled; older ones just serve the glyphs they hold, until AddPage drops the oldest
 * together with its entries.
 */
#include "engine/draw/text/glyph_atlas.h"

#include "engine/core/managed.h"
#include "engine/draw/sprite.h"

#include <unordered_map>

namespace {

constexpr int PageSide = 1024;
constexpr int MostPages = 4;
// Empty pixels kept between neighbours and along the left and lowest-numbered edges of a page.
constexpr int Gap = 1;
// Shelves come in steps of this height, so that glyphs of nearly one height share them.
constexpr int ShelfStep = 4;

struct GlyphKey {
    const FontFace* face;
    std::uint32_t glyph;
    std::uint16_t size, outline;
    std::uint8_t shift;
    bool italic;

    bool operator==(const GlyphKey&) const = default;
};

struct GlyphKeyHash {
    std::size_t operator()(const GlyphKey& key) const
    {
        const std::uint64_t pen = std::uint64_t(key.size) << 16 | key.outline << 3 | key.shift << 1 | int(key.italic);
        return std::hash<const void*>()(key.face) ^ (pen << 20 | key.glyph);
    }
};

// A row of the newest page, filled from the left up to `x`.
struct Shelf {
    int x, y, height;
};

struct Pages {
    std::unordered_map<GlyphKey, GlyphAtlas::Glyph, GlyphKeyHash> glyphs;
    Ref<Texture> newest;
    std::vector<Shelf> shelves;
    std::vector<Ref<Texture>> all; // the oldest first
};
Managed<Pages> pages;

void AddPage()
{
    // Only what stood on the oldest page is made anew, or one frame would have to make all that is on the screen.
    if (std::ssize(pages->all) == MostPages) {
        // Must run before the page leaves the list, since it compares with front(). Entries
        // without a page, for glyphs without ink, stay.
        std::erase_if(pages->glyphs, [](const auto& entry) { return entry.second.page == pages->all.front(); });
        pages->all.erase(pages->all.begin());
    }
    pages->newest = pages->all.emplace_back(Ref<Texture>::Make(Coverage::Empty(PageSide, PageSide)));
    // Shelves describe the newest page only.
    pages->shelves.clear();
}

Shelf& ShelfFor(int width, int height)
{
    // Rounds up to a whole step: 14 becomes 16, and 16 stays.
    height = (height + ShelfStep - 1) / ShelfStep * ShelfStep;
    std::vector<Shelf>& shelves = pages->shelves;
    for (Shelf& shelf : shelves)
        if (shelf.height == height && shelf.x + width <= PageSide)
            return shelf;

    int y = shelves.empty() ? Gap : shelves.back().y + shelves.back().height;
    if (!pages->newest || y + height > PageSide) {
        AddPage();
        y = Gap;
    }
    return shelves.emplace_back(Shelf{Gap, y, height});
}

GlyphAtlas::Glyph Store(const FontFace::Picture& picture)
{
    const int width = picture.shape.width;
    const int height = picture.shape.height;
    // The margin lets any accepted glyph fit a fresh page, which ShelfFor doesn't check again: a
    // height of 1016 needs 1017 with its gap, rounded to 1020, and from row 1 ends at 1021 of
    // 1024.
    if (width == 0 || height == 0 || std::max(width, height) > PageSide - 2 * ShelfStep)
        return {};

    // Comes before `newest` is read, because it may add a page.
    Shelf& shelf = ShelfFor(width + Gap, height + Gap);
    const Sprite place{.texture = pages->newest, .area = {shelf.x, shelf.y, width, height}};
    place.texture->Write(shelf.x, shelf.y, picture.shape);
    shelf.x += width + Gap;
    // The box starts at its lower edge: with the top 10 above the origin and a height of 13, that
    // is -3.
    return {place.texture, place.Uv(), {float(picture.left), float(picture.top - height), float(width), float(height)}};
}

std::uint16_t Steps(float pixels)
{
    // Rounds to the nearest step: 12.3 pixels give 49, which stands for 12.25. The clamp keeps the
    // result within 16 bits.
    return std::uint16_t(std::clamp(pixels, 0.0f, float(PageSide)) * GlyphAtlas::StepsPerPixel + 0.5f);
}

} // namespace

const GlyphAtlas::Glyph& GlyphAtlas::Find(FontFace& face, std::uint32_t glyph, const FontFace::Pen& pen)
{
    const GlyphKey key{&face, glyph, Steps(pen.size), Steps(pen.outline), std::uint8_t(Steps(pen.shift)), pen.italic};
    if (const auto found = pages->glyphs.find(key); found != pages->glyphs.end())
        return found->second;

    // Drawn from the rounded values, so the picture doesn't depend on which pen of the same key
    // came first.
    const FontFace::Pen stepped{key.size / StepsPerPixel, key.shift / StepsPerPixel, key.outline / StepsPerPixel, pen.italic};
    Glyph stored = Store(face.Rasterise(glyph, stepped));
    // Empty results are kept too, so they aren't rasterised again.
    return pages->glyphs[key] = std::move(stored);
}
