#include "base/enums/modes/party_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/events/br_event_info.h"
#include "content/rows/arena_rows.h"
#include "data/player/possessions/units.h"
#include "data/player/seasons.h"
#include "data/player/selection.h"
#include "data/player/user_rank.h"
#include "data/rules/arenas/arena_art.h"
#include "data/rules/arenas/arena_kinds.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/battles/unit_util.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/heroes/looks/profiles.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/actions/day_refresh.h"
#include "framework/actions/labels.h"
#include "framework/popup_args/arenas.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/session.h"
#include "net/protocol/game/world_arena.h"
#include "net/session/br_net_match_server.h"
#include "net/session/request_guard.h"
#include "screens/world_arena/match_state.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

namespace {

const BRArenaInfo& Standing()
{
    return *MatchState().userArenaInfo;
}

void ChooseTeam(MatchMode mode)
{
    MatchState().matchMode = mode;
    BMScene::LoadScene(SceneType::EWorldArenaTeamSetting);
}

} // namespace

// The lobby of the world arena: the player's standing, and the doors to ranked and practice matches.
class WorldArenaEntranceSceneInit : public BaseScene {
public:
    Link<Button> rankingMatchBtn, practiceMatchBtn;
    Link<Button> closeRankingMatchBtn, closePracticeMatchBtn; // stand in for those while they are closed
    bool usePracticeMatch = true;
    Link<Image> tier;
    Link<BCTMPro> tierName, matchPoint;
    Link<ResourceIconHelper> userProfile;
    Link<BCTMPro> totalPower, userlevel;
    Link<Label> userName;
    Link<Button> btnBack, btnHistory;
    Link<BCTMPro> arenaTicket;
    Link<Button> btnViewTierReward, btnViewTop100;
    Link<UnitDetailSkeletonHelper> myProfile, myProfileShadow;
    std::int32_t dungeonID = RulesOf(ArenaKind::WorldArena).dungeonID;
    std::vector<Link<BCTMPro>> openTimeTexts; // each is hidden with its parent
    Link<BCTMPro> tierLeagueText, placementMatchText;
    bool useAchievementMission = true;
    Link<SceneObject> dailyPlayRewardObj;
    Link<ResourceReward> dailyPlayReward;
    Link<SceneObject> dailyPlayRewardReceived;
    bool useDailyPlayMission = true;
    FIELDS_OF(BaseScene, rankingMatchBtn, practiceMatchBtn, closeRankingMatchBtn, closePracticeMatchBtn, usePracticeMatch, tier,
              tierName, matchPoint, userProfile, totalPower, userlevel, userName, btnBack, btnHistory, arenaTicket,
              btnViewTierReward, btnViewTop100, myProfile, myProfileShadow, dungeonID, openTimeTexts, tierLeagueText,
              placementMatchText, useAchievementMission, dailyPlayRewardObj, dailyPlayReward, dailyPlayRewardReceived,
              useDailyPlayMission)

protected:
    // Whoever comes here has left his match.
    void Created() override
    {
        BRNetMatchServer::Instance().Disconnect();
        UnitUtil::myTeam() = UnitTeam::Team1p;
        MatchState().ClearMatchInfo();
    }

    void Start() override
    {
        SetBackPressKey();
        BMUserInfo::SetContents(ContentsType::WorldArena, dungeonID);
        InitRankingMatch();
        if (usePracticeMatch)
            InitPracticeMatch();
        InitLesserDoors();
        KeepDrawn(
            this,
            [this] {
                BMUserInfo::SetResource(*arenaTicket, ResourceType::WorldArenaTicket);
                UpdateUserArenaInfo();
                UpdatePlacementMatchModeText();
            },
            GameServer::OnCheckRefreshResourceAck());
        KeepTicketsFilled(this);
        UpdateProfile();
        UpdateOpenTime();
        if (useAchievementMission)
            CheckAchievement();
        if (useDailyPlayMission)
            UpdateDailyPlayMission();
    }

private:
    // The closed door looks again when it is pressed: the hour may have come since.
    void InitDoor(Link<Button> open, Link<Button> closed, const std::function<bool()>& isOpen, BMError reason)
    {
        const auto show = [open, closed, isOpen] {
            open->Object()->Show(isOpen());
            closed->Object()->Show(!isOpen());
        };
        show();
        closed->OnPress().Subscribe(this, [show, isOpen, reason] { isOpen() ? show() : BMPopupBox::ShowClientError(reason); });
    }

    void InitRankingMatch()
    {
        InitDoor(rankingMatchBtn, closeRankingMatchBtn, BMEvent::CheckWorldArenaEventTime, BMError::Error_WorldArenaNotYetOpen);
        rankingMatchBtn->OnPress().Subscribe(this, [] {
            if (!BMEvent::CheckWorldArenaEventTime())
                return BMPopupBox::ShowClientError(BMError::Error_WorldArenaNotYetOpen);
            ChooseTeam(MatchMode::ERanking);
        });
    }

    void InitPracticeMatch()
    {
        InitDoor(
            practiceMatchBtn, closePracticeMatchBtn, [] { return !Standing().isTestExam; },
            BMError::Error_WorldArenaDoNotPlayPracticeMatch);
        practiceMatchBtn->OnPress().Subscribe(this, [] { ChooseTeam(MatchMode::EPractice); });
    }

    // The session opens the two lists when they arrive.
    void InitLesserDoors()
    {
        btnBack->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        btnHistory->OnPress().Subscribe(this, [this] { lists.Send([&] { GameServer::GetWorldArenaBattleLogReq(); }); });
        btnViewTop100->OnPress().Subscribe(this, [this] { lists.Send([&] { GameServer::GetWorldArenaRankInfoReq(); }); });
        btnViewTierReward->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupboxWorldArenaTierReward"_popup); });
    }

    void UpdateUserArenaInfo()
    {
        BMContents::GetWorldArenaTierImage(Standing().iGrade, tier);
        tierName->SetText(BMContents::SetWorldArenaTierString(Standing().iGrade));
        matchPoint->SetText(Standing().iMatchPoint);
        userName->SetText(BMUserInfo::State().NickName);
        userlevel->SetText(BMUserInfo::GetUserRank());
        totalPower->SetText(Truncate64(BMUnit::GetLocalUserTotalPower(ToInt(PartyType::WorldArena))));
    }

    void UpdateProfile()
    {
        const std::int32_t profileID = BMUserInfo::State().ProfileID;
        const std::int32_t skinIndex = BMUserInfo::GetUnitSkinIndexFromID(profileID);
        userProfile->SetIconType(ToInt(ResourceType::Profile), profileID, skinIndex);
        const std::int32_t figure = BMUnit::GetProfileDetailImage(profileID, skinIndex);
        myProfile->SetDetailSkeleton(figure, UnitDetailSpineAniType::BasicWait, /*bShadow=*/false);
        myProfileShadow->SetDetailSkeleton(figure, UnitDetailSpineAniType::BasicWait, /*bShadow=*/true);
    }

    void UpdateOpenTime()
    {
        auto windows = BMEvent::TryGetWorldArenaEventTimeOnToday();
        SortBy(windows, [](const Ref<BREventInfo>& window) { return window->tmStart; });
        for (std::size_t i = 0; i < openTimeTexts.size(); ++i) {
            openTimeTexts[i]->Object()->Parent()->Show(i < windows.size());
            if (i < windows.size())
                openTimeTexts[i]->SetText(BMEvent::ArgumentToInt(windows[i]->Arg2), BMEvent::ArgumentToInt(windows[i]->Arg3));
        }
    }

    void UpdatePlacementMatchModeText()
    {
        tierLeagueText->Object()->Show(!Standing().isTestExam);
        tierLeagueText->SetText(BMContents::SetWorldArenaTierString(Standing().iGrade));
        placementMatchText->Object()->Show(Standing().isTestExam);
        placementMatchText->SetText(Standing().TestExamWin, Standing().TestExamLose);
    }

    void CheckAchievement()
    {
        if (UnclaimedTierAchievements(ArenaKind::WorldArena).empty())
            return;
        const auto tierUp = Ref<PBPvpTierUp>::Make("PopupboxWorldArenaTierUp"_popup);
        tierUp->prevTier = Standing().iGrade - 1;
        tierUp->grade = Standing().iGrade;
        tierUp->completeSubject.Subscribe(this, [] { BMPopupBox::ClosePopupBox("PopupboxWorldArenaTierUp"_popup); });
        BMPopupBox::ShowPopupBox(tierUp);
    }

    void UpdateDailyPlayMission()
    {
        const auto row = BMContents::GetWorldArenaTierInfo(Standing().iGrade);
        if (!row)
            return dailyPlayRewardObj->Show(false);
        dailyPlayReward->Init(row->GetDailyFirstWinReward());
        dailyPlayRewardReceived->Show(BMUserInfo::CheckSameSeasonDay(Standing().tmUpdateTime, SeasonType::WorldArena));
    }

    RequestGuard lists;
};
COMPONENT(WorldArenaEntranceSceneInit)
