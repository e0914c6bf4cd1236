/*
 * Loads the sprite for a resource key into an Image and corrects the result once it is known. Each
 * SetIconType stores its part, the key or the slot, and runs LoadIcon, which replaces any load
 * still running. IconLoaded then handles a missing icon and fits the picture to the cell. The key
 * and the slot are kept apart, so setting one leaves the other in force.
 */
#include "widgets/cells/resource_icon_helper.h"

#include "content/rows/possessions/hero_rows.h"
#include "data/player/br_local_data.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/returns.h"
#include "data/rules/items/sprites.h"
#include "data/rules/resources.h"

COMPONENT(ResourceIconHelper)

namespace {

// Of the medium size, faces fill their cell and all other icons leave a rim.
constexpr float RimmedScale = 0.78f;

bool IsFace(std::int32_t type1)
{
    return type1 == ToInt(ResourceType::Unit) || type1 == ToInt(ResourceType::UnitPieces) ||
           type1 == ToInt(ResourceType::Profile);
}

} // namespace

void ResourceIconHelper::SetIconType(std::int32_t type1, std::int32_t type2, std::int32_t type3)
{
    SetIconType(Type3Key{type1, type2, type3});
}

void ResourceIconHelper::SetIconType(Type3Key key)
{
    resourceInfo = {key};
    LoadIcon();
}

void ResourceIconHelper::SetIconType(EItemType slot)
{
    // Without a key LoadIcon returns at once, but the slot is kept and serves the next load.
    type = slot;
    LoadIcon();
}

void ResourceIconHelper::SetGrayScale(bool gray)
{
    if (!imgIcon)
        return;
    grayScale = gray;
    imgIcon->SetMaterial(gray ? BRLocalData::grayScale() : nullptr);
}

void ResourceIconHelper::UpdateSellImg(bool active)
{
    if (resourceInfo.Type1 != ToInt(ResourceType::UnitPieces) || !subImage)
        return;
    subImage->Object()->Show(active);

    // Once bSubInit is set, later calls only show or hide the image. It is set after a return row
    // was found, so a failed lookup is tried again next time.
    const auto hero = bSubInit ? nullptr : BMUnit::GetUnitInfo(resourceInfo.Type2);
    const auto returned = hero ? BMUnit::GetDecompPieceReturnInfo(hero->Rareness) : nullptr;
    if (!returned)
        return;
    BMResource::SetIconImg({returned->ResourceType1, returned->ResourceType2}, ResourceIconScaleType::small, subImage);
    bSubInit = true;
}

void ResourceIconHelper::LoadIcon()
{
    if (resourceInfo.Type1 == -1)
        return;
    if (!imgIcon)
        imgIcon = Object()->GetOrAdd<Image>();
    // Taken before the first icon replaces it. The optional tells "not taken yet" from a template
    // whose picture is none, so a loaded icon is never mistaken for the placeholder.
    if (!placeholder)
        placeholder = imgIcon->GetSprite();

    // The old load ends first, or a slow icon of the previous key could land on top of the new
    // one.
    disposable.End();
    disposable = BMResource::SetIconImg(resourceInfo, scaleType, imgIcon).Subscribe(this, [this](const Ref<Sprite>& icon) {
        IconLoaded(bool(icon));
    });
}

void ResourceIconHelper::IconLoaded(bool isFound)
{
    // The icon of the resource before must not stand for one that has none.
    if (!isFound) {
        imgIcon->SetSprite(*placeholder);
        // Runs after the placeholder is back, so that the slot's symbol can take its place.
        BMUnit::SetItemTypeImg(type, imgIcon);
    }
    if (scaleType != ResourceIconScaleType::medium)
        return;
    // A face gets scale 1 and covers its cell; another icon gets 0.78, so 100 units are drawn as
    // 78. Both branches set both values, because a cell may change from one kind to the other.
    const bool isFace = IsFace(resourceInfo.Type1);
    imgIcon->Object()->transform.SetLocalScale(isFace ? 1 : RimmedScale);
    imgIcon->SetFit(isFace ? ImageFit::Cover : ImageFit::Contain);
}
