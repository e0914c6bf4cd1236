/*
 * Creates arguments for the popups about a commander's music and skills, all for the same
 * commander. The list and learning popups get IDs, while the two enhancement popups get records
 * looked up from the player's commanders.
 */
#include "framework/popup_args/commander.h"

#include "base/records/heroes/br_commander_info.h"
#include "content/rows/possessions/commander_rows.h"
#include "data/player/possessions/commanders.h"
#include "data/rules/commanders/bgm.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t Captain = 1;
constexpr std::int32_t UnlearnedMusic = 5;

Ref<PopupBoxArg> Repertoire()
{
    const auto list = Ref<PBBgmList>::Make();
    list->commanderID = Captain;
    return list;
}

Ref<PopupBoxArg> NewMusic()
{
    const auto step = Ref<PBBgmLearn>::Make();
    step->commanderID = Captain;
    step->bgmID = UnlearnedMusic;
    return step;
}

Ref<PopupBoxArg> PlayedMusic()
{
    const auto step = Ref<PBBgmEnhance>::Make();
    step->commanderInfo = BMUserInfo::GetCommander(Captain);
    // Follows the commander's own selection, so commanderInfo has to be filled before this step.
    step->bgmInfo = BMCommander::GetBGMInfo(step->commanderInfo->SelectBGMSkillID);
    return step;
}

Ref<PopupBoxArg> NewestPassive()
{
    const auto step = Ref<PBCommanderSkillEnhance>::Make();
    step->commanderInfo = BMUserInfo::GetCommander(Captain);
    // Takes the last entry of the skill list, which must therefore not be empty.
    step->skill = step->commanderInfo->vecSkillInfo.back();
    return step;
}

const Popups popups{
    {"PopupBgmList"_popup, Repertoire},
    {"PopupBgmLearn"_popup, NewMusic},
    {"PopupBgmEnhance"_popup, PlayedMusic},
    {"PopupCommanderSkillEnhance"_popup, NewestPassive},
};

} // namespace
} // namespace Examples
