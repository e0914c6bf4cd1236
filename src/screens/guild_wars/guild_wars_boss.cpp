#include "screens/guild_wars/guild_wars_boss.h"

#include "base/records/guild/br_guild.h"
#include "content/rows/possessions/unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/guild/guild_wars.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

COMPONENT(GuildWarsBoss)

namespace {

std::int32_t MemberCount()
{
    return BMUserInfo::State().GuildInfo->GetGuildWarsMemberCount();
}

} // namespace

std::int32_t GuildWarsBoss::DungeonID()
{
    return BMContents::GetGuildWarsPveDungeonID(MemberCount());
}

void GuildWarsBoss::Start()
{
    const auto monster = BMContents::GetGuildWarsBossMonsterInfo(MemberCount());
    const auto boss = BMContents::GetGuildWarsBossUnitInfo(MemberCount());
    if (!monster || !boss)
        return Object()->Show(false);
    bossName->SetText(BMString::GetString(boss->NameID));
    bossLevel->SetText(monster->unit_level);
    figure->SetUnitAnimation(boss->UnitID, UnitDetailSpineAniType::Wait, /*shadow=*/false);
    if (shadow)
        shadow->SetUnitAnimation(boss->UnitID, UnitDetailSpineAniType::Wait, /*shadow=*/true);
}
