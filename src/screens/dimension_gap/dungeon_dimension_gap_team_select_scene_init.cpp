/*
 * Prepares the team for the stage at which a dimension gap run stands. Created finds the stage and
 * fills the party before Start, which goes back to the previous scene when there is no stage. The
 * HP that heroes carry through the run decides who may join, who takes part and whether a start is
 * possible. A watched flag says whether the party may be changed, and the request to unlock it is
 * sent only after a question about its price.
 */
#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/dimension_gap_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/special_modes.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/dimension_gap.h"
#include "net/protocol/game/dimension_gap.h"
#include "widgets/dungeons/dimension_gap_score_ui.h"
#include "widgets/team/team_launch_scene.h"
#include "widgets/tooltips/information_tooltip_ui.h"

namespace {

constexpr std::int32_t UnlockQuestionText = 1052;

// A hero without a carried state hasn't fallen. With one, 0 HP means fallen and 1 HP still stands.
bool HasFallen(std::int64_t uid)
{
    const auto carried = BMUserInfo::GetCurrentDimensionGapUnitState(uid, /*newInfo=*/false);
    return carried && carried->HP < 1;
}

} // namespace

// The team screen of the dimension gap. The fallen stay out, and once a run is under way a change of the party costs points.
class DungeonDimensionGapTeamSelectSceneInit : public TeamLaunchScene {
public:
    Link<Label> stageText;
    Link<Button> teamSelectEnableBtn;
    Link<BCTMPro> teamSelectEnablePointText;
    Link<DimensionGapScoreUI> scoreUI;
    Link<InformationTooltipUI> tooltip;
    FIELDS_OF(TeamLaunchScene, stageText, teamSelectEnableBtn, teamSelectEnablePointText, scoreUI, tooltip)

protected:
    void Created() override
    {
        const std::int32_t dungeonID = BMUserInfo::State().dimensionInfo->DungeonID;
        // Stays none when the run's stage isn't in the current list, which Start checks before it
        // uses the stage.
        dungeonData = FindBy(BMContents::GetCurrentDimensionGapInfoList(), &DungeonData::dungeon_ID, dungeonID);
        BMUserInfo::SetContents(partyType, dungeonID);
        FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(partyType), partyType);
    }

    void Start() override
    {
        TeamLaunchScene::Start();
        if (!dungeonData) {
            Run(LeaveWithoutAStage());
            // The rest of Start reads dungeonData, as PointsOfAChange does, so it must not run
            // without a stage.
            return;
        }
        stageText->SetText(BMContents::DungeonName(dungeonData));
        scoreUI->FollowDailyScore();
        teamSelectEnablePointText->SetText(PointsOfAChange());
        teamSelectEnableBtn->OnPress().Subscribe(this, [this] { OfferUnlock(); });
        // A new day brings a new run, in which all are whole again.
        const auto isOutdated = [this, day = BMUserInfo::State().dimensionInfo->SeasonDaily] {
            // The day is captured when the screen starts and compared with the present one. While
            // sendPacket is set the screen doesn't count as outdated, so a reload doesn't cut in.
            return BMUserInfo::State().dimensionInfo->SeasonDaily != day && !sendPacket;
        };
        Watch(isOutdated).First(std::identity()).Subscribe(this, BMScene::ReloadScene);
        // The lock follows the flag and not the press of the button, so the party stays locked
        // until the flag has really changed.
        Watch(BMUserInfo::GetDimensionIsChangeParty).Subscribe(this, [this](bool isUnlocked) { ShowLock(!isUnlocked); });
    }

    BMError CheckJoin(const BRUnitInfo& hero) const override
    {
        return HasFallen(hero.UID) ? BMError::Error_Invisible : BMError::None;
    }

    // With nobody left standing only another team can go on.
    bool MayStart() override
    {
        // An empty slot doesn't count as standing, nor does a fallen hero. With two fallen heroes
        // and the other slots empty, a locked party gets the unlock question instead of a start.
        const auto isStanding = [this](const auto& slot) { return slot->UnitUID != NoHeroUID && TakesPart(*slot); };
        if (BMUserInfo::GetDimensionIsChangeParty() || std::ranges::any_of(Slots(), isStanding))
            return true;
        OfferUnlock();
        return false;
    }

    // Whoever is paying for another team doesn't start with the old one.
    bool IsSending() const override { return TeamLaunchScene::IsSending() || unlocking.IsBusy(); }
    bool TakesPart(const BRPartyInfo& slot) const override { return !HasFallen(slot.UnitUID); }
    bool CountsBaseHeroes() const override { return true; }
    Stream<std::int32_t> StartReply() const override { return GameServer::OnDimensionGapStart(); }
    SceneType BattleScene() const override { return SceneType::EDimentionGapPlay; }

    // The second argument tells whether the party was changed at all: with no changed slots it is
    // false.
    void SendStart(const PartySlots& changed) override { GameServer::DimensionGapStartReq(changed, !changed.empty()); }

private:
    Sequence LeaveWithoutAStage()
    {
        // A change of scene may still be under way when Start runs, so going back waits until it
        // is over.
        while (BMScene::isMoveScene())
            co_await NextFrame();
        // A change of scene would close the message, so it is told on the screen before.
        BMScene::OnLoadScene().First().Subscribe(&Owner::Program(),
                                                 [] { BMPopupBox::ShowClientError(BMError::Error_InvaildDungeon); });
        // The subscription must stand before this call. It belongs to the program because this
        // screen will be gone when the next one has loaded, and First ends it after one load.
        BMScene::PreScene();
    }

    // Of the score, so below 0.
    std::int32_t PointsOfAChange() const
    {
        const auto group = BMContents::GetDimensionGapInfoExcel(dungeonData->DimensionGapGroup);
        return group ? group->TeamChangePoint : 0;
    }

    void OfferUnlock()
    {
        const std::int32_t score = BMUserInfo::GetCurrentDimensionGapScore();
        // The sign is turned for the text: a TeamChangePoint of -50 is shown as a price of 50,
        // beside the present score.
        BMPopupBox::ShowQuestion(BMString::GetString(UnlockQuestionText, -PointsOfAChange(), score), this,
                                 [this] { SendUnlock(); });
    }

    void SendUnlock()
    {
        unlocking.Send([&] { GameServer::ChangeDimensionGapPartyFlagReq(); });
    }

    // Locked and unlocked show opposite parts: the hero list and its filter when unlocked, the
    // unlock button and the tooltip when locked.
    void ShowLock(bool isLocked)
    {
        change = !isLocked;
        ShowPart(miniProfileScrollView, !isLocked);
        ShowPart(sortFilterBtn, !isLocked);
        ShowPart(teamSelectEnableBtn, isLocked);
        ShowPart(tooltip, isLocked);
        if (tooltip->Object()->IsShown())
            tooltip->PlayAnimation();
    }

    RequestGuard unlocking;
};
COMPONENT(DungeonDimensionGapTeamSelectSceneInit)
