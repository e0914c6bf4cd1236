/*
 * Turns a guild raid or alien dungeon record into one line of a damage ranking. Both Init
 * overloads feed one template, which relies on the two records naming their common fields alike.
 * Only the level differs: one record carries it, the other has it worked out from Exp.
 */
#include "widgets/rankings/ranker_damage_info_ui.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/dungeons/br_alien_dungeon_play_rank.h"
#include "base/records/guild/br_guild_raid_play.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/rankings/rank_color.h"

COMPONENT(RankerDamageInfoUI)

template<class Line> void RankerDamageInfoUI::Show(const Line& line, std::int32_t level, std::int64_t maxHp)
{
    const std::int32_t skinIndex = BMUnit::GetSkinIndexBySkinID(line.SkinID);
    profile->Object()->Get<ResourceIconHelper>()->SetIconType(ToInt(ResourceType::Profile), line.RepresentProfile, skinIndex);
    // A rank of 0 or less is shown as a dash.
    line.Rank > 0 ? rankText->SetText(line.Rank) : rankText->SetText("–");
    levelText->SetText(level);
    nickText->SetText(line.Nickname);
    damageText->SetText(line.Damage);

    // Without a positive maxHp the share stays 0 instead of dividing by zero. Damage of 250 out of
    // 1000 gives 0.25, so the text reads 25.00 and the bar is a quarter full.
    const float share = maxHp > 0 ? static_cast<float>(line.Damage) / static_cast<float>(maxHp) : 0;
    damagePercentText->SetText(Format("{0:N2}", share * 100));
    progress->SetFillAmount(share);
    // The damage itself is left out and keeps its colour.
    for (const auto& label : {rankText->text(), levelText->text(), nickText, damagePercentText->text()})
        label->SetColor(RankColor(line.AccountID, line.Rank));
}

void RankerDamageInfoUI::Init(const Ref<BRGuildRaidPlay>& rankInfo, std::int64_t maxHp)
{
    if (rankInfo)
        Show(*rankInfo, rankInfo->UserRank, maxHp);
}

void RankerDamageInfoUI::Init(const Ref<BRAlienDungeonPlayRank>& rankInfo, std::int64_t maxHp)
{
    if (rankInfo)
        Show(*rankInfo, BMUserInfo::GetUserRank(rankInfo->Exp), maxHp);
}
