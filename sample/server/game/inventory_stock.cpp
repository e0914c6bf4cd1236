#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "sample/server/core/handler.h"

// The veteran's inventory comes from the table "first_gifts". Here some of it is grown, locked and worn.
namespace Server {

namespace {

// The story team keeps its strength.
constexpr std::size_t TeamSize = 4;
constexpr std::size_t WearerCount = 3;
constexpr std::array GrownSets{4, 5, 6};

bool IsSlotFree(const BRUnitInfo& hero, EItemType slot)
{
    const auto worn = FindBy(hero.vecEquipInfo, &BRUnitEquipInfo::ItemType, ToInt(slot));
    return !worn || worn->ItemKey == -1;
}

// The pieces themselves learn of their wearers only when the account is stored.
bool IsWorn(std::int64_t uid)
{
    return AnyOf(BMUserInfo::GetUnitList(),
                 [uid](const BRUnitInfo& hero) { return bool(FindBy(hero.vecEquipInfo, &BRUnitEquipInfo::ItemKey, uid)); });
}

// The best piece for that slot is locked, and a few heroes of the bench wear every second one after it.
template<class Piece> void HandOut(const std::vector<Ref<Piece>>& pieces, EItemType slot)
{
    const auto fitting = Filtered(pieces, [slot](const Piece& piece) {
        const auto row = BMUnit::GetItemInfo(piece.ID);
        return row->itemType == slot && row->equipConditionType < 1 && !IsWorn(piece.UID);
    });
    const auto heroes = BMUserInfo::GetUnitList();
    for (std::size_t i = 0; i < WearerCount && 2 * i + 1 < fitting.size(); ++i) {
        BRUnitInfo& hero = *heroes.at(TeamSize + i);
        if (IsSlotFree(hero, slot))
            ReplaceOrAppend(hero.vecEquipInfo, Ref<BRUnitEquipInfo>::Of({hero.UID, ToInt(slot), fitting[2 * i + 1]->UID}),
                            &BRUnitEquipInfo::ItemType);
    }
    if (!fitting.empty())
        fitting.front()->LockEnable = 1;
}

} // namespace

WHEN(MadeVeteran)
{
    // Other features grow the Sentinel's artifacts as their recipes need them.
    for (std::int32_t place = 0; const auto& artifact : BMUserInfo::GetArtifactList())
        if (std::ranges::count(GrownSets, BMUnit::GetArtifactSetID(artifact->ID)) > 0)
            artifact->EnchantLevel = place++ % BMUnit::GetItemInfo(artifact->ID)->itemGrade;

    auto cards = BMUserInfo::GetSceneCardList();
    std::ranges::reverse(cards);

    HandOut(BMUserInfo::GetArtifactList(), EItemType::ArtifactWeapon);
    HandOut(BMUserInfo::GetArtifactList(), EItemType::ArtifactArmor);
    HandOut(BMUserInfo::GetAccessoryList(), EItemType::Accessory1);
    HandOut(cards, EItemType::SceneCardSlot1);
}

} // namespace Server
