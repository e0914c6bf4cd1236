/*
 * Prepares the hero detail scene for several heroes of the player. Each setup function selects a
 * hero in the shared player state, and two of them also change what that hero wears or what the
 * player owns.
 */
#include "base/enums/heroes/e_item_type.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "net/protocol/game/profile.h"
#include "sample/server/examples/examples.h"
#include "server/notices.h"

namespace Examples {

namespace {

template<std::int32_t HeroID> void Choose()
{
    BMUserInfo::ResetSortUnit(/*change=*/true);
    BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(HeroID)->UID;
}

void ChooseInSkin()
{
    Choose<1>();
    // Reads back the hero that Choose has just selected, so that call has to come first.
    const auto hero = BMUserInfo::GetSelectUnitInfo();
    // Matching on the item type swaps out a skin already worn and appends one otherwise, so no
    // second skin entry is added.
    ReplaceOrAppend(hero->vecEquipInfo, Ref<BRUnitEquipInfo>::Of({hero->UID, ToInt(EItemType::Skin), 70001}),
                    &BRUnitEquipInfo::ItemType);
}

// The flaming sword that he could put on can rise, for more than the one that he wears.
void ChooseBesideSwords()
{
    constexpr std::int32_t FlamingSword = 10111;
    Choose<3>();
    GameServer::CheatGetResourceReq({Amount(ResourceType::Item, 3, FlamingSword)});
    // The three swords arrive with a reply, so the setup waits for it before the scene is shown.
    AwaitReplies();
}

const Scenes scenes{
    {SceneType::EUnitDetail, Choose<42>},
    {SceneType::EUnitDetail, Choose<27>, "novice"},
    {SceneType::EUnitDetail, Choose<11>, "tier"},
    {SceneType::EUnitDetail, Choose<59>, "top"},
    {SceneType::EUnitDetail, ChooseBesideSwords, "swords"},
    {SceneType::EUnitDetail, ChooseInSkin, "skin"},
};

} // namespace
} // namespace Examples
