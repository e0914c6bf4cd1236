#include "account/auth.h"
#include "base/records/guild/br_guild_raid_rank.h"
#include "data/rules/events/locks.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/heroes/looks/profiles.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/guild_raid.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "screens/guild_raid/guild_raid_rank_lines.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

namespace {

ENUM(GuildRaidSeasonType, CurrentSeason = 0, PreSeason = 1, OldRanking = 2)
ENUM(GuildRaidRankType, Guild = 0, User = 1)

constexpr double FocusSeconds = 0.5;

} // namespace

// The rankings of the guild raid: guilds and players of this season and the last, and the guilds of earlier days with their
// members.
class PopupboxGuildRaidRank : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<GuildRaidRankScrollView> scrollView;
    Link<GuildRaidOldRankScrollView> scrollViewOld;
    Link<Toggle> currentSeason, preSeason, oldRanking;
    Link<SceneObject> focusObj;
    Link<UnitDetailSkeletonHelper> helper;
    Link<Button> rankRewardBtn;
    Link<GuildRaidOldRankInfo> oldRankUserBox; // optional
    Link<GuildRaidUserRankScrollView> scrollViewUser;
    Link<SceneObject> userObj, guildObj, guildOldObj, filterObj, emptyObj;
    Link<Toggle> userBtn, guildBtn;
    Link<Label> userBtnText, guildBtnText;
    Color btnHoverColor;
    FIELDS_OF(PopupBoxBase, closeBtn, scrollView, scrollViewOld, currentSeason, preSeason, oldRanking, focusObj, helper,
              rankRewardBtn, oldRankUserBox, scrollViewUser, userObj, guildObj, guildOldObj, filterObj, emptyObj, userBtn,
              guildBtn, userBtnText, guildBtnText, btnHoverColor)

    Stream<GuildRaidSeasonType> OnSelectGuildRankSeason() const { return selectGuildRankSeason; }

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildRaidRank>(boxArg); }

protected:
    void Start() override;

private:
    void ShowFirstMaster();
    void FollowTabs();
    void FollowOldGuilds();
    void Show(GuildRaidSeasonType season, GuildRaidRankType type);
    void MoveFocus(Link<Toggle> tab);
    Link<Toggle> TabOf(GuildRaidSeasonType season) const;

    Ref<PBGuildRaidRank> arg;
    Rows<GuildOldRaidRank> oldnRankGuild;
    Reactive<GuildRaidSeasonType> selectGuildRankSeason{GuildRaidSeasonType::CurrentSeason};
    Reactive<GuildRaidRankType> selectType{GuildRaidRankType::Guild};
    Reactive<std::int64_t> selectOldGuild{0};
};
COMPONENT(PopupboxGuildRaidRank)

void PopupboxGuildRaidRank::Start()
{
    CloseOnPress(closeBtn);
    rankRewardBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupboxGuildRaidSeasonRankReward"_popup); });
    ShowFirstMaster();
    oldnRankGuild = BMGuild::GetGuildOldRankInfo();
    oldRanking->Object()->Show(!oldnRankGuild.empty() && !BMAuth::CheckGlobalBuild());
    if (BMEvent::CheckSystemFunctionOff(SystemFunction::PlayersInTheGuildRaidRanking))
        userBtn->Object()->Show(false);
    FollowOldGuilds();
    FollowTabs();
}

void PopupboxGuildRaidRank::ShowFirstMaster()
{
    if (arg->currentRankGuild.empty())
        return;
    const auto& first = *arg->currentRankGuild.front();
    const std::int32_t figure =
        BMUnit::GetProfileDetailImage(first.MasterRepresentProfile, BMUnit::GetSkinIndexBySkinID(first.MasterSkinID));
    helper->SetDetailSkeleton(figure, UnitDetailSkeletonHelper::Animation::BasicWait, /*bShadow=*/false);
}

// The tabs have their places from the first frame on.
void PopupboxGuildRaidRank::FollowTabs()
{
    using enum GuildRaidSeasonType;
    for (const auto season : {CurrentSeason, PreSeason, OldRanking})
        TabOf(season)->OnSwitchedOn().Subscribe(this, [this, season] {
            selectGuildRankSeason.Set(season);
            MoveFocus(TabOf(season));
        });
    userBtn->OnSwitchedOn().Subscribe(this, [this] { selectType.Set(GuildRaidRankType::User); });
    guildBtn->OnSwitchedOn().Subscribe(this, [this] { selectType.Set(GuildRaidRankType::Guild); });

    OnSelectGuildRankSeason().Subscribe(this, [this](GuildRaidSeasonType season) {
        TabOf(season)->SetOn(true);
        selectType.SetAndNotify(selectType.Value());
    });
    selectType.Subscribe(this, [this](GuildRaidRankType type) { Show(selectGuildRankSeason.Value(), type); });
    Run([this]() -> Sequence {
        co_await NextFrame();
        MoveFocus(TabOf(selectGuildRankSeason.Value()));
    });
}

void PopupboxGuildRaidRank::FollowOldGuilds()
{
    ShowPart(oldRankUserBox, false);
    scrollViewOld->SetItemList(oldnRankGuild);
    scrollViewOld->OnItemSelect().Subscribe(this, [this](Link<GuildRaidOldRankScrollViewItem> line) {
        selectOldGuild.Set(line->guildUid);
        scrollViewOld->SetSelectItem(line);
    });
    selectOldGuild.Subscribe(this, [this](std::int64_t guildUID) {
        const auto guild = BMGuild::GetGuildOldRankInfo(guildUID);
        if (guild && oldRankUserBox)
            oldRankUserBox->init(*guild);
    });
}

void PopupboxGuildRaidRank::Show(GuildRaidSeasonType season, GuildRaidRankType type)
{
    const bool isOld = season == GuildRaidSeasonType::OldRanking;
    const bool isCurrent = season == GuildRaidSeasonType::CurrentSeason;
    const bool isUser = type == GuildRaidRankType::User;
    scrollView->ScrollToStart();
    scrollViewUser->ScrollToStart();
    userObj->Show(!isOld && isUser);
    guildObj->Show(!isOld && !isUser);
    guildOldObj->Show(isOld);
    filterObj->Show(!isOld);
    userBtnText->SetColor(isUser ? btnHoverColor : Color::White());
    guildBtnText->SetColor(isUser ? Color::White() : btnHoverColor);

    const auto& players = isCurrent ? arg->userRank : arg->previousSeasonUserRank;
    const auto& guilds = isCurrent ? arg->currentRankGuild : arg->preRankGuild;
    emptyObj->Show(!isOld && (isUser ? players.empty() : guilds.empty()));
    if (isOld && oldRankUserBox)
        oldRankUserBox->Object()->Show(true);
    else if (isUser)
        scrollViewUser->SetItemList(players);
    else
        scrollView->SetItemList(guilds);
}

void PopupboxGuildRaidRank::MoveFocus(Link<Toggle> tab)
{
    // Counted in the panel, which still grows when this comes first.
    const auto place = focusObj->Parent()->transform.ToLocal(tab->Object()->transform.WorldPosition());
    Tweens::MoveX(focusObj, place.x, FocusSeconds, Tweens::Space::Local).SetEase(Ease::OutBack);
}

Link<Toggle> PopupboxGuildRaidRank::TabOf(GuildRaidSeasonType season) const
{
    switch (season) {
    case GuildRaidSeasonType::PreSeason: return preSeason;
    case GuildRaidSeasonType::OldRanking: return oldRanking;
    default: return currentSeason;
    }
}
