/*
 * Builds sprite names from ids and has them loaded from the shared atlas: passive skill 12 asks
 * for "skill_PassiveSkill_12".
 */
#include "data/rules/commanders/sprites.h"

#include "data/rules/common_sprites.h"

namespace BMCommander {

void SetSkillIcon(ECOMMANDER_SKILL_INDEX index, std::int32_t skillID, Link<Image> image)
{
    using enum ECOMMANDER_SKILL_INDEX;
    // An index outside these four slots loads nothing and leaves the image as it was.
    if (index == ACTIVE_SKILL)
        LoadCommonSprite(fmt::format("skill_ACTIVE_SKILL_{}", skillID), image);
    else if (index >= PASSIVE_SKILL1 && index <= PASSIVE_SKILL3)
        LoadCommonSprite(fmt::format("skill_PassiveSkill_{}", skillID), image);
}

void SetBgmIconSprite(std::int32_t bgmID, Link<Image> image)
{
    LoadCommonSprite(fmt::format("bgm_{}", bgmID), image);
}

} // namespace BMCommander
