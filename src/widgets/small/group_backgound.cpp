/*
 * Loads the sprite named after a group into the image and adjusts the size once it has arrived.
 */
#include "widgets/small/group_backgound.h"

#include "content/assets/asset.h"
#include "engine/ui/graphics/image.h"

COMPONENT(GroupBackgound)

namespace {

constexpr std::string_view BackdropPack = "spritepacker/background/scriptbg";
constexpr std::int32_t GroupsInAtlas = 2;

} // namespace

void GroupBackgound::SetBackground(std::int32_t _group)
{
    if (_group != currentBack)
        SetGroupBackground(_group);
}

void GroupBackgound::SetGroupBackground(std::int32_t _group)
{
    // Noted before the picture has loaded, so that SetBackground doesn't start a second load for
    // the same group meanwhile.
    currentBack = _group;
    const auto image = Object()->Get<Image>();
    // Groups 0 and 1 are in scbg1, groups 2 and 3 in scbg2.
    const auto atlas = fmt::format("scbg{}", _group / GroupsInAtlas + 1);
    BMAsset::LoadSpriteAsObservable(BackdropPack, atlas, fmt::format("GroupBack{}", _group), image).Subscribe(this, [image] {
        // Differing anchors mean that the image stretches with its parent, and a native size would
        // undo that.
        if (const Transform& place = image->Object()->transform; place.AnchorMin() == place.AnchorMax())
            image->SetNativeSize();
    });
}
