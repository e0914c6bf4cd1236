#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"

class Image;
struct Sprite;

// Put the icons of items into images. A value without an icon loads nothing.
namespace BMUnit {

void SetItemSprite(std::int32_t itemID, Link<Image> image);
// The symbol of an equipment slot.
void SetItemTypeImg(EItemType type, Link<Image> image);
// The element, hero or role that the item asks for; false when its condition has no icon.
bool SetUseCondition(std::int32_t itemID, Link<Image> image);
// An empty stream when the artifact's set has no icon.
Stream<Ref<Sprite>> SetArtifactSetIconImage(std::int32_t itemID, Link<Image> image);

} // namespace BMUnit
