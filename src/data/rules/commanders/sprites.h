#pragma once

#include "base/enums/heroes/ecommander_skill_index.h"
#include "engine/scene/link.h"

class Image;

// Put the icons of a commander's skills and music into images.
namespace BMCommander {

void SetSkillIcon(ECOMMANDER_SKILL_INDEX index, std::int32_t skillID, Link<Image> image);
void SetBgmIconSprite(std::int32_t bgmID, Link<Image> image);

} // namespace BMCommander
