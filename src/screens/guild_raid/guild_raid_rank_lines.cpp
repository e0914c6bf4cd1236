#include "screens/guild_raid/guild_raid_rank_lines.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/guild/br_guild_raid_rank.h"
#include "base/records/guild/br_guild_raid_user_rank.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_raid.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/scene/scene_object.h"
#include "widgets/guild/guild_mark.h"
#include "widgets/rankings/rank_color.h"

COMPONENT(GuildRaidRankScrollViewItem)
COMPONENT(GuildRaidRankScrollView)
COMPONENT(GuildRaidUserRankScrollViewItem)
COMPONENT(GuildRaidUserRankScrollView)
COMPONENT(GuildRaidOldRankScrollViewItem)
COMPONENT(GuildRaidOldRankScrollView)
COMPONENT(GuildRaidOldRankUserScrollViewItem)
COMPONENT(GuildRaidOldRankUserScrollView)
COMPONENT(GuildRaidOldRankInfo)

namespace {

// The old rankings count in percent.
constexpr std::int32_t OldStageCount = 100;

} // namespace

template<class Line> void GuildRaidRankLine::ShowGuild(const Line& line, std::int32_t index)
{
    back->Show(index % 2 != 0);
    ShowGuildMark(line.GuildMarkFlag, line.GuildColorIndex, guildMarkImage, guildColorImage);
    rankText->SetText(line.Rank);
    guildLevelText->SetText(BMGuild::GetGuildLevel(line.GuildContribution));
    guildName->SetText(line.GuildName);
    for (const auto& label : {rankText->text(), guildLevelText->text(), guildName})
        label->SetColor(RankColor(line.Rank));
}

void GuildRaidRankLine::ShowFace(Link<ResourceIconHelper> face, std::int32_t profileID, std::int32_t skinID)
{
    face->SetIconType(ToInt(ResourceType::Profile), profileID, BMUnit::GetSkinIndexBySkinID(skinID));
}

void GuildRaidRankScrollViewItem::Init(const Ref<BRGuildRaidRank>& info, std::int32_t index)
{
    ShowGuild(*info, index);
    const std::int32_t stages = BMContents::GetGuildDungeonCount();
    areaName->SetText(info->RaidRewardPoint);
    areaStageID->SetText(info->RaidClearCount, stages);
    areaStagePercentText->SetText(stages > 0 ? std::int64_t{info->RaidClearCount} * 100 / stages : 0);
    ShowFace(guildMasterProfile, info->MasterRepresentProfile, info->MasterSkinID);
    guildMasterLevel->SetText(info->MasterRank);
    nickName->SetText(info->MasterNickname);
    for (const auto& label : {guildMasterLevel->text(), nickName, areaName->text()})
        label->SetColor(RankColor(info->Rank));
}

void GuildRaidUserRankScrollViewItem::Init(const Ref<BRGuildRaidUserRank>& info, std::int32_t index)
{
    ShowGuild(*info, index);
    nickName->SetText(info->NickName);
    playCount->SetText(info->AccumulateDamage, info->RaidPlayCount);
    ShowFace(userProfile, info->UserRepresentProfile, info->SkinID);
    userLevel->SetText(info->UserRank);
    for (const auto& label : {userLevel->text(), nickName, playCount->text()})
        label->SetColor(RankColor(info->Rank));
}

void GuildRaidOldRankScrollViewItem::Init(const Ref<const GuildOldRaidRank>& info, std::int32_t index)
{
    ShowGuild(*info, index);
    guildUid = info->GuildUID;
    areaStageID->SetText(info->RaidClearCount, OldStageCount);
    DeselectItem();
}

void GuildRaidOldRankScrollView::InitFirstItem(Link<SceneObject> line)
{
    const auto view = line->Get<GuildRaidOldRankScrollViewItem>();
    line->Get<Button>()->OnPress().Subscribe(this, [this, view] { itemClickSubject.Publish(view); });
}

void GuildRaidOldRankScrollView::SetSelectItem(Link<GuildRaidOldRankScrollViewItem> line)
{
    for (const auto& other : item)
        other->DeselectItem();
    line->SelectItem();
}

void GuildRaidOldRankUserScrollViewItem::Init(const Ref<const GuildOldRaidRankMember>& info, std::int32_t index)
{
    back->Show(index % 2 != 0);
    guildMasterProfile->SetIconType(ToInt(ResourceType::Profile), info->UnitID, -1);
    nickName->SetText(info->NickName);
}

void GuildRaidOldRankInfo::init(const GuildOldRaidRank& info)
{
    hint->Show(false);
    for (const auto& part : {guildColorImage->Object(), guildMarkImage->Object(), guildName->Object()})
        part->Show(true);
    ShowGuildMark(info.GuildMarkFlag, info.GuildColorIndex, guildMarkImage, guildColorImage);
    guildName->SetText(info.GuildName);
    scrollView->SetItemList(BMGuild::GetGuildOldRankMemberInfo(info.GuildUID));
    scrollView->scrollRect->SetContentPosition({});
}
