#include "screens/guild_members/guild_member_rows.h"

#include "base/colors.h"
#include "base/records/guild/br_guild.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/assets/asset.h"
#include "content/tables/constants.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/controls/aimed_presses.h"
#include "framework/extensions/times.h"
#include "framework/popup_args/social.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "net/protocol/game/guild_members.h"
#include "widgets/social/chat_lines.h"
#include "widgets/social/player_lists.h"

COMPONENT(GuildMemberScrollViewItem)
COMPONENT(GuildMemberScrollView)
COMPONENT(GuildSignupUserScrollViewItem)
COMPONENT(GuildSignupUserScrollView)

namespace {

using enum BRGuildMember::EMEMBER_STATE;

constexpr std::int32_t OwnProfileText = 10248;

bool IsOwn(const BRGuildMember& member)
{
    return member.AccountID == BMUserInfo::State().AccountID;
}

Color ColorOf(const BRGuildMember& member)
{
    if (IsOwn(member))
        return BromExtentions::yellow_br;
    if (member.IsGuildMaster())
        return BromExtentions::violet_br;
    return member.MemberState == ToInt(GUILD_SUBMASTER) ? BromExtentions::pale_blue_br : BromExtentions::white;
}

// Whoever is in a guild on its first day has no tickets yet.
std::int32_t RaidsToday(const BRGuildMember& member)
{
    if (BMUserInfo::CheckSameSeasonDay(BMUserInfo::State().GuildInfo->tmCreateTime))
        return 0;
    return std::max(BMResource::GetGuildRaidMaxJoinCount() - member.RaidTicketCount, 0);
}

void ShowProfile(const BRGuildMember& member)
{
    if (IsOwn(member)) {
        BMPopupBox::ShowToast(BMString::GetString(OwnProfileText));
        return;
    }
    const auto profile = Ref<PBChatUserInfo>::Make();
    profile->AccountID = member.AccountID;
    profile->Nickname = member.NickName;
    profile->userRank = member.UserRank;
    profile->guildName = BMUserInfo::State().GuildInfo->Name;
    profile->RepresentProfile = member.TitleUnitID;
    profile->SkinItemID = member.SkinID;
    profile->vecUnitInfo = member.vecUnitInfo;
    BMPopupBox::ShowPopupBox(profile);
}

} // namespace

void GuildPlayerRow::Init(const Ref<BRGuildMember>& member)
{
    info = member;
    BMUnit::SetUnitProfile(member->TitleUnitID, titleImage, BMUnit::GetSkinIndexBySkinID(member->SkinID));
    levelText->SetText(member->UserRank);
    nameText->SetText(ChatLines::Name(member->NickName));
    attackText->SetText(member->GetTotalPower());
    remainTimeText->SetText(BromExtentions::GetTimeOverString(BMUserInfo::GetTime() - member->tmLastLogIn));
}

bool GuildPlayerRow::Shows(const Ref<BRGuildMember>& member) const
{
    return info->AccountID == member->AccountID && info->MemberState == member->MemberState;
}

void GuildMemberScrollViewItem::Init(const Ref<BRGuildMember>& member)
{
    GuildPlayerRow::Init(member);
    if (member->ConnectState == ToInt(BRFriendInfo::STATE::Online))
        remainTimeText->ShowText(BMString::GetString(OnlineText));
    ShowGrade();
    contributionText->SetText(member->Contribution);
    todayDonationText->SetText(BMUserInfo::GetGuildDonationCount(*member), BMGuild::GetGuildDonationMaxCount());
    guildRaidJoinText->SetText(RaidsToday(*member), BMResource::GetGuildRaidMaxJoinCount());
    succesBtn->Object()->Show(BMUserInfo::State().GuildMember->IsGuildMaster() && !IsOwn(*member));
}

void GuildMemberScrollViewItem::ShowGrade()
{
    const Color color = ColorOf(*info);
    backColor->SetColor(color);
    levelText->text()->SetColor(color);
    nameText->SetColor(color);

    const bool isSubMaster = info->MemberState == ToInt(GUILD_SUBMASTER);
    guildMaster->Show(info->IsGuildMaster());
    guildSubMaster->Show(isSubMaster);
    tierBox->Object()->Show(info->IsManageGuild());
    if (isSubMaster)
        BMAsset::LoadSprite("spritepacker/box", "boxAtlas", "bx_225", tierBox);
}

void GuildMemberScrollView::InitFirstItem(Link<SceneObject> made)
{
    const auto row = made->Get<GuildMemberScrollViewItem>();
    row->succesBtn->OnPress().Subscribe(this, [this, row] { itemClickSubject.Publish(row); });
    row->detailInfo->OnPress().Subscribe(this, [row] { ShowProfile(*row->info); });
}

void GuildSignupUserScrollViewItem::Start()
{
    for (const auto& [presses, isAccepted] :
         {std::pair(AimedPresses(*succesBtn, Pointer::DoubleTapSeconds), true), {AimedPresses(*cancleBtn), false}})
        presses.Subscribe(this, [this, isAccepted] {
            request.Send([&] { GameServer::ChooseJoinGuildMemberReq(info->AccountID, isAccepted); });
        });
}
