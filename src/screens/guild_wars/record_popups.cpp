/*
 * Draws two guild war popups: a record box with four tabs, and the result of the war that has just
 * ended. InitPopupbox has to run before Start, because Start fills the widgets from the typed
 * argument kept there. List rows take a record and their index and copy the values into labels.
 * The two popups share the score panel in GuildWarsScoreUI and the win, draw and lose marks in
 * ShowOutcome. The player's own guild is read from BMUserInfo::State() and not from a match
 * record, so GuildInfo has to be set before either popup starts.
 */
#include "base/enums/rewards/resource_type.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "base/records/guild/br_guild_wars_rank.h"
#include "content/rows/guild_rows.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild_wars.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/label.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/guild_wars.h"
#include "framework/text/bctm_pro.h"
#include "screens/guild_wars/guild_profile_ui.h"
#include "screens/guild_wars/rows_or_note.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/rankings/tier_row.h"
#include "widgets/rewards/reward_cells.h"
#include "widgets/rewards/reward_popup.h"

namespace {

// MatchGuildUID holds this value when the guild had nobody to fight, and GuildWarsPrevRecordUI
// then shows its empty view.
constexpr std::int64_t NoOpponent = -1;

// Shows the one of three that tells how a war ended.
void ShowOutcome(const BRGuildWarsMatch& match, Link<SceneObject> win, Link<SceneObject> draw, Link<SceneObject> lose)
{
    // The outcome is worked out from the two point totals, as no result field of the record is
    // read here. One comparison serves the three tests below: 120 against 90 shows win, 90 against
    // 90 shows draw, and 0 against 5 shows lose.
    const auto outcome = match.PvpTotalPoint <=> match.MatchGuildPvpTotalPoint;
    win->Show(outcome > 0);
    draw->Show(outcome == 0);
    lose->Show(outcome < 0);
}

} // namespace

// A war of the guild.
class GuildWarsRecordScrollViewItem : public Component {
public:
    Link<GuildProfileUI> profile;
    Link<BCTMPro> pointCount;
    Link<SceneObject> winObj, drawObj, loseObj, back;
    FIELDS_OF(Component, profile, pointCount, winObj, drawObj, loseObj, back)

    Ref<BRGuildWarsMatch> info;

    void Init(const Ref<BRGuildWarsMatch>& match, std::int32_t index)
    {
        info = match;
        profile->Init(*match);
        pointCount->SetText(match->PvpTotalPoint);
        ShowOutcome(*match, winObj, drawObj, loseObj);
        // Rows 0, 2 and 4 get the backing, rows 1, 3 and 5 don't, which stripes the list. Show is
        // called with false as well as true, so a view that is filled again can't keep the look of
        // its former row.
        back->Show(index % 2 == 0);
    }
};
COMPONENT(GuildWarsRecordScrollViewItem)

class GuildWarsRecordScrollView : public RowScrollView<GuildWarsRecordScrollViewItem, Ref<BRGuildWarsMatch>> {};
COMPONENT(GuildWarsRecordScrollView)

// A guild in the ranking, with its master.
class GuildWarsGuildRankScrollViewItem : public Component {
public:
    Link<GuildProfileUI> profile;
    Link<BCTMPro> orderText;
    Link<Label> guildMasterNickname;
    Link<ResourceIconHelper> guildMasterProfile;
    Link<BCTMPro> guildMasterLevel, pointCount;
    Link<SceneObject> back;
    FIELDS_OF(Component, profile, orderText, guildMasterNickname, guildMasterProfile, guildMasterLevel, pointCount, back)

    void Init(const Ref<BRGuildWarsRank>& rank, std::int32_t index)
    {
        profile->Init(*rank);
        orderText->SetText(rank->Rank);
        guildMasterNickname->SetText(rank->MasterNickname);
        // The record carries a skin id while the icon takes a skin index as its third argument, so
        // the id is converted first.
        guildMasterProfile->SetIconType(ToInt(ResourceType::Profile), rank->MasterRepresentProfile,
                                        BMUnit::GetSkinIndexBySkinID(rank->MasterSkinID));
        guildMasterLevel->SetText(rank->MasterRank);
        pointCount->SetText(rank->GuildWarsRewardPoint);
        back->Show(index % 2 == 0);
    }
};
COMPONENT(GuildWarsGuildRankScrollViewItem)

class GuildWarsGuildRankScrollView : public RowScrollView<GuildWarsGuildRankScrollViewItem, Ref<BRGuildWarsRank>> {};
COMPONENT(GuildWarsGuildRankScrollView)

// What a war of one size earns.
class GuildWarsRewardScrollViewItem : public Component {
public:
    // For each point, for each point of a war that was won, and for the victory.
    std::vector<Link<ResourceReward>> baseRewardList, winReawrdList, winBaseReawrdList;
    Link<BCTMPro> donateValue, userVsText;
    Link<SceneObject> back;
    FIELDS_OF(Component, baseRewardList, winReawrdList, winBaseReawrdList, donateValue, userVsText, back)

    Ref<const GuildWarInfo> info;

    void Init(const Ref<const GuildWarInfo>& war, std::int32_t index)
    {
        info = war;
        // The count goes in twice, once for each side of the text: a UserCount of 10 passes 10 and
        // 10.
        userVsText->SetText(war->UserCount, war->UserCount);
        donateValue->SetText(war->guildpoint);
        SetReward(war->StarRewardGroup, baseRewardList);
        SetReward(war->WinStarRewardGroup, winReawrdList);
        SetReward(war->WinBaseRewardGroup, winBaseReawrdList);
        back->Show(index % 2 == 0);
    }

    // Turns a reward group id into its list of rewards and deals that list to cells which the row
    // already has. It touches nothing else of the row, so Init can use it for each of the three
    // groups.
    static void SetReward(std::int32_t group, const std::vector<Link<ResourceReward>>& cells)
    {
        CellParts::Deal(cells, BMContents::GetGuildWarsRewardList(group));
    }
};
COMPONENT(GuildWarsRewardScrollViewItem)

class GuildWarsRewardScrollView : public RowScrollView<GuildWarsRewardScrollViewItem, Ref<const GuildWarInfo>> {};
COMPONENT(GuildWarsRewardScrollView)

// The two guilds of a war that is over, with their points. Template: "popupbox:WarScore".
class GuildWarsScoreUI : public Component {
public:
    Link<GuildProfileUI> myGuild, matchGuild;
    Link<BCTMPro> myGuildPoint, matchGuildPoint;
    FIELDS_OF(Component, myGuild, matchGuild, myGuildPoint, matchGuildPoint)

    void Init(const BRGuildWarsMatch& match)
    {
        // The guild described by the match record is the opponent, so the player's side has to
        // come from the player's state. Only the points of both sides are in the match.
        myGuild->Init(*BMUserInfo::State().GuildInfo);
        matchGuild->Init(match);
        myGuildPoint->SetText(match.PvpTotalPoint);
        matchGuildPoint->SetText(match.MatchGuildPvpTotalPoint);
    }
};
COMPONENT(GuildWarsScoreUI)

// The last war, and all that it has earned.
class GuildWarsPrevRecordUI : public GuildWarsScoreUI {
public:
    Link<SceneObject> winObj, drawObj, loseObj;
    Link<ResourceRewardScrollView> scrollView;
    Link<SceneObject> emptyObj, uiObj;
    FIELDS_OF(GuildWarsScoreUI, winObj, drawObj, loseObj, scrollView, emptyObj, uiObj)

    void Init(const BRGuildWarsMatch& match)
    {
        const bool hasFought = match.MatchGuildUID != NoOpponent;
        emptyObj->Show(!hasFought);
        uiObj->Show(hasFought);
        // Leaves the outcome, the scores and the reward list unfilled when there was no opponent.
        // Without this return, a record with 0 points on both sides would be marked as a draw.
        if (!hasFought)
            return;
        ShowOutcome(match, winObj, drawObj, loseObj);
        // The base class has to be named, because this Init hides the one it inherits and an
        // unqualified call would recurse without end.
        GuildWarsScoreUI::Init(match);
        scrollView->SetItemList(BMContents::GetGuildWarsTotalRewardList(match));
    }
};
COMPONENT(GuildWarsPrevRecordUI)

// The guild's wars so far, the ranking of all guilds, and what a war can earn.
class PopupboxGuildWarsRecord : public PopupBoxBase {
public:
    // Each value except NONE is the page of one tab. No tab sets NONE, and as a status it would
    // hide all four pages.
    ENUM_IN_CLASS(STATUS, NONE = 0, PREV_RECORD = 1, TOTAL_RECORD = 2, RANK = 3, REWARD = 4)

    Link<Toggle> prevRecordBtn, totalRecordsBtn, rankBtn, rewardBtn;
    Link<GuildWarsPrevRecordUI> prevRecordUI;
    Link<SceneObject> totalRecordUI, rankUI, rewardUI;
    Link<GuildWarsRecordScrollView> totalRecordScrollView;
    Link<GuildWarsGuildRankScrollView> rankScrollView;
    Link<GuildWarsRewardScrollView> rewardScrollView;
    Link<SceneObject> noWars, noRanking;
    Link<BCTMPro> winloseText;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, prevRecordBtn, totalRecordsBtn, rankBtn, rewardBtn, prevRecordUI, totalRecordUI, rankUI, rewardUI,
              totalRecordScrollView, rankScrollView, rewardScrollView, noWars, noRanking, winloseText, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildWarsRecord>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // The pages are filled before the tabs are wired, so a switch of tab has nothing to load
        // and merely changes which page is visible.
        Fill();
        const std::pair<Link<Toggle>, STATUS> tabs[]{{prevRecordBtn, STATUS::PREV_RECORD},
                                                     {totalRecordsBtn, STATUS::TOTAL_RECORD},
                                                     {rankBtn, STATUS::RANK},
                                                     {rewardBtn, STATUS::REWARD}};
        // The lambda keeps its own copy of the page, since the table of tabs is a local that is
        // gone when Start returns.
        for (const auto& [tab, page] : tabs)
            tab->OnSwitchedOn().Subscribe(this, [this, page] { status.Set(page); });
        // A Reactive hands its present value to a new subscriber, so the PREV_RECORD page appears
        // at once without a press. After that, each change shows the page that matches and hides
        // the other three.
        status.Subscribe(this, [this](STATUS page) {
            prevRecordUI->Object()->Show(page == STATUS::PREV_RECORD);
            totalRecordUI->Show(page == STATUS::TOTAL_RECORD);
            rankUI->Show(page == STATUS::RANK);
            rewardUI->Show(page == STATUS::REWARD);
        });
    }

private:
    void Fill()
    {
        const BRGuild& guild = *BMUserInfo::State().GuildInfo;
        // The order is wins, losses, draws, and the placeholders of the text have to follow it.
        // ShowOutcome takes its objects in another order, with the draw in the middle.
        winloseText->SetText(guild.GuildWarWinCount, guild.GuildWarLoseCount, guild.GuildWarDrawCount);
        // The record has to exist even for a guild that has had no war, because that case is told
        // by NoOpponent inside it and not by a null reference.
        prevRecordUI->Init(*arg->prevRecord);
        // An empty record hides the list and shows the note in its place; the ranking below works
        // the same way. The rewards come from the content tables and have no such note.
        ShowRowsOr(noWars, totalRecordScrollView, arg->totalRecord);
        ShowRowsOr(noRanking, rankScrollView, arg->guildRank);
        rewardScrollView->SetItemList(BMContents::GetGuildWarInfoList());
    }

    Ref<PBGuildWarsRecord> arg;
    Reactive<STATUS> status{STATUS::PREV_RECORD};
};
COMPONENT(PopupboxGuildWarsRecord)

// How the war that has just ended went, and its rewards.
class PopupboxGuildWarsResult : public RewardPopup {
public:
    Link<SceneObject> winObj, loseObj, drawObj, materialLayout;
    Link<SceneObject> rays; // behind all but a defeat
    Link<GuildWarsScoreUI> score;
    FIELDS_OF(RewardPopup, winObj, loseObj, drawObj, materialLayout, rays, score)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildWarsResult>(boxArg); }

protected:
    void Start() override
    {
        CloseOnDeliberatePress();
        // The fields are declared as win, lose, draw, but the call needs win, draw, lose. All
        // three have the same type, so the compiler wouldn't notice a swap.
        ShowOutcome(*arg->info, winObj, drawObj, loseObj);
        // This reads what ShowOutcome has just set: a win or a draw leaves loseObj off and so
        // turns the rays on. Placed earlier, it would read whatever state the object had before.
        rays->Show(!loseObj->IsOn());
        score->Init(*arg->info);
        // Comes last, so that the outcome and the score are already set when the handing over of
        // the rewards begins.
        Run(RewardCells::HandOver(materialLayout, arg->resourceList));
    }

private:
    Ref<PBGuildWarsResult> arg;
};
COMPONENT(PopupboxGuildWarsResult)
