/*
 * Turns a pack's atlas entry into sprites that can be found by name. Read parses the entry into
 * plain rows, TakePages fetches the textures, and FaultOf checks each row against its page before
 * a Sprite is made of it. A bad row or a missing page costs only the sprites concerned; the rest
 * of the atlas still loads.
 */
#include "engine/draw/atlas.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/scene/pack.h"

#include <algorithm>

namespace {

constexpr std::string_view PageExtension = ".png";

struct SpriteRow {
    std::string name;
    std::int32_t page = 0, x = 0, y = 0, width = 0, height = 0;
    std::array<float, 4> slice{};
    float density = 1;
    Vec2 pivot{0.5f, 0.5f};
    bool hollow = false;
    std::uint16_t flatParts = 0;
    Color flatColor;
    FIELDS(name, page, x, y, width, height, slice, density, pivot, hollow, flatParts, flatColor)
};

struct AtlasFile {
    std::vector<std::string> pages;
    std::vector<SpriteRow> sprites;
    FIELDS(pages, sprites)
};

// Empty when nothing is wrong.
std::string_view FaultOf(const SpriteRow& row, const Texture& page)
{
    // Subtracts from the page's size because x + width could overflow. On a page 1024 wide, a
    // sprite at 1000 may be 24 wide but not 25.
    if (row.x < 0 || row.y < 0 || row.width <= 0 || row.height <= 0 || row.width > page.Width() - row.x ||
        row.height > page.Height() - row.y)
        return "lies outside its page";
    const auto [left, top, right, bottom] = row.slice;
    // The borders may meet but not overlap: 30 and 34 fit a width of 64.
    if (std::ranges::min(row.slice) < 0 || left + right > float(row.width) || top + bottom > float(row.height))
        return "has a slice that does not fit";
    // Zero, infinity and not-a-number are no normal numbers, so they fail here as well.
    if (!std::isnormal(row.density) || row.density < 0)
        return "has no density";
    return {};
}

std::vector<Ref<Texture>> TakePages(Pack& pack, std::string_view atlas, const AtlasFile& file)
{
    std::vector<Ref<Texture>> pages;
    for (std::string_view page : file.pages) {
        if (page.ends_with(PageExtension))
            page.remove_suffix(PageExtension.size());
        // A page that can't be had still takes its place in the list, as none, because the rows
        // name their pages by index.
        if (!pages.emplace_back(pack.Take<Texture>(page)) && !pack.Has(fmt::format("{}{}", page, PageExtension)))
            Log::Error("{}:{}.spriteatlas: page \"{}\" is missing", pack.Name(), atlas, page);
    }
    return pages;
}

} // namespace

Ref<Atlas> Atlas::Read(Pack& pack, std::string_view name)
{
    const auto text = pack.Read(fmt::format("{}.spriteatlas", name));
    if (!text)
        return nullptr;
    const auto file = FromJson<AtlasFile>(*text);

    const std::vector<Ref<Texture>> pages = TakePages(pack, name, file);
    auto atlas = Ref<Atlas>::Make();
    for (const SpriteRow& row : file.sprites) {
        const bool hasPage = row.page >= 0 && row.page < std::ssize(pages);
        // Sprites of a page that is none are left out without a message each, since TakePages
        // reports a missing page once.
        if (hasPage && !pages[row.page])
            continue;
        // FaultOf may only be called with a page, so the index is tested first.
        if (const std::string_view fault = hasPage ? FaultOf(row, *pages[row.page]) : "has no page"; !fault.empty()) {
            Log::Error("{}:{}.spriteatlas: sprite \"{}\" {}", pack.Name(), name, row.name, fault);
            continue;
        }
        const auto [left, top, right, bottom] = row.slice;
        // The values go in by position and must keep the order that Sprite expects.
        atlas->sprites.Set(row.name, Ref<Sprite>::Of({row.name,
                                                      pages[row.page],
                                                      {row.x, row.y, row.width, row.height},
                                                      {left, top, right, bottom},
                                                      row.density,
                                                      row.pivot,
                                                      row.hollow,
                                                      row.flatParts,
                                                      row.flatColor}));
    }
    return atlas;
}

Ref<Atlas> Atlas::Resolve(Json source)
{
    return ResolveAsset<Atlas>(source);
}

Ref<Sprite> Atlas::Find(std::string_view name) const
{
    return sprites.Get(std::string(name));
}

std::vector<Ref<Sprite>> Atlas::Sprites() const
{
    return sprites.Values();
}
