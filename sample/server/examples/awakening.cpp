/*
 * Supplies the awakening and rarity popups with heroes at different stages, and selects a hero for
 * the skill tree scene. The popup functions look a hero up by ID and hand over the record or its
 * UID, while Select writes the UID into the shared player state. Templates carry the hero, part
 * and argument type, so a table entry alone describes most of the cases.
 */
#include "framework/popup_args/awakening.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/role_stats.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// These three are hero IDs, not grades or levels; they go straight into GetUnitInfoFromID.
constexpr std::int32_t Beginner = 3;
constexpr std::int32_t HalfAwakened = 7;
constexpr std::int32_t Promotable = 9;

template<std::int32_t HeroID> void Select()
{
    BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(HeroID)->UID;
}

// Arg can be any argument type with unitInfo and awakenPartsID. For instance, the PBAwakenStatUp
// entry yields hero 7 with part 2.
template<class Arg, std::int32_t HeroID, std::int32_t PartsID> Ref<PopupBoxArg> Node()
{
    const auto node = Ref<Arg>::Make();
    node->unitInfo = BMUserInfo::GetUnitInfoFromID(HeroID);
    node->awakenPartsID = PartsID;
    return node;
}

// The target grade follows the hero's present one: a hero at grade 4 would be shown going to 5.
Ref<PopupBoxArg> NextGrade()
{
    const auto step = Ref<PBAwakenGradeUp>::Make();
    step->unitInfo = BMUserInfo::GetUnitInfoFromID(HalfAwakened);
    step->grade = step->unitInfo->Grade + 1;
    return step;
}

// Index counts from zero, so RoleStat<1> takes the second role stat and RoleStat<2> the third. The
// list must be long enough for both.
template<std::size_t Index> Ref<PopupBoxArg> RoleStat()
{
    const auto slot = Ref<PBAwakenSlotOpen>::Make();
    slot->unitInfo = BMUserInfo::GetUnitInfoFromID(HalfAwakened);
    slot->roleStatInfo = BMUnit::GetUnitAwakenRoleStatList(HalfAwakened).at(Index);
    return slot;
}

Ref<PopupBoxArg> Promotion()
{
    const auto step = Ref<PBUnitRarenessUpgrade>::Make();
    step->unitUID = BMUserInfo::GetUnitInfoFromID(Promotable)->UID;
    return step;
}

// The two classes are fixed here, so this result does not depend on which heroes the player owns.
Ref<PopupBoxArg> Promoted()
{
    const auto change = Ref<PBUnitRarenessUpgradeResult>::Make();
    change->before = EUnitClass::S;
    change->result = EUnitClass::SS;
    return change;
}

const Popups popups{
    {"PopupBoxAwakenGradeUp"_popup, NextGrade},
    {"PopupBoxAwakenMaxTierUp"_popup, Node<PBAwakenMaxTierUp, Promotable, 11>},
    {"PopupBoxAwakenPriminumOpen"_popup, Node<PBAwakenPriminumOpen, HalfAwakened, 12>},
    {"PopupBoxAwakenRelicOpen"_popup, Node<PBAwakenRelicOpen, HalfAwakened, 9>},
    {"PopupBoxAwakenRewardRelic"_popup, Node<PBAwakenPriminumOpen, Promotable, 9>},
    {"PopupBoxAwakenSkillChange"_popup, Node<PBAwakenSkillChange, HalfAwakened, 14>},
    {"PopupBoxAwakenSkillChange"_popup, Node<PBAwakenSkillChange, HalfAwakened, 8>, "stat"},
    {"PopupBoxAwakenSkillEnhance"_popup, Node<PBAwakenSkillEnhance, HalfAwakened, 10>},
    {"PopupBoxAwakenSkillOpen"_popup, Node<PBAwakenSkillOpen, Beginner, 4>},
    {"PopupBoxAwakenStatUp"_popup, Node<PBAwakenStatUp, HalfAwakened, 2>},
    {"PopupBoxAwakenSlotOpen"_popup, RoleStat<1>},
    {"PopupBoxAwakenSlotOpen"_popup, RoleStat<2>, "locked"},
    {"PopupboxUnitRarenessUpgrade"_popup, Promotion},
    {"PopupboxUnitRarenessUpgradeResult"_popup, Promoted},
};

const Scenes scenes{
    {SceneType::UnitDetailSkillTree, Select<HalfAwakened>},
    {SceneType::UnitDetailSkillTree, Select<Promotable>, "promotable"},
};

} // namespace
} // namespace Examples
