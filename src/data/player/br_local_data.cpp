#include "data/player/br_local_data.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/dungeons/br_hero_dungeon_clear_info.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/core/managed.h"

namespace {

Managed<BRLocalData> instance;

} // namespace

ScreenSelections::ScreenSelections()
    : selectSkinShopInfo(Ref<BRScriptShopInfoEx>::Make()),
      heroDungeonClearInfo(Ref<BRHeroDungeonClearInfo>::Make()),
      upgradeLastReward(Ref<BRResourceInfo>::Make())
{
}

BRLocalData& BRLocalData::Instance()
{
    return *instance;
}

void BRLocalData::Clear()
{
    ScreenSelections::operator=({});
    SelectPrevPlayAlienDungeonUID = 0;
}
