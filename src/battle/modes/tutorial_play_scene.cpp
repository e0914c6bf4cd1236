/*
 * Runs the tutorial battle between two sources of events, the tutorial and the server. The scene's
 * lesson is shared by reference with the mode and the gestures: events set its step, the player's
 * moves complete it, and Update keeps the pointer on what would fulfil it. The server's reply to
 * the end of the battle builds the result popup. After a win it waits for the tutorial's
 * DungeonClearPopup event, while after a defeat it is shown at once.
 */
#include "base/play_unit_info.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_party_info.h"
#include "battle/core/battle_mode.h"
#include "battle/core/play_base_team.h"
#include "battle/core/star_missions.h"
#include "battle/modes/tutorial_gestures.h"
#include "battle/modes/tutorial_lesson.h"
#include "battle/scene/panel/play_chain2.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "battle/scene/play_base_scene.h"
#include "battle/units/base_play_unit.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/battles/tutorial_team.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/notices.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_common_scene.h"
#include "framework/story/tutorial_item.h"
#include "framework/story/tutorial_pointer.h"
#include "net/game_server/dungeons.h"
#include "net/protocol/game/dungeons.h"

namespace {

using Rewards = std::vector<Ref<BRResourceInfo>>;

// Changes the blocks themselves and not their display, so blocks that are already on screen need
// UpdatePlayChainList afterwards.
void MakeBlocksSpecial(Battle& battle)
{
    for (const auto& block : battle.board.GetTeamControlChain(battle.myTeam))
        block->currentChainSkill = SkillSlot::ChainSkill;
}

// The heroes are lent, and where a special skill is taught all of their blocks are special ones.
class TutorialMode : public BattleMode {
public:
    explicit TutorialMode(const TutorialLesson& lesson) : BattleMode(ContentsType::Dungeon), lesson(lesson) {}

    std::vector<PlayUnitInfo> CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team) override
    {
        // The party is replaced together with the units, because its slots decide which lent hero
        // stands where.
        battle.userParty = BMContents::GetTutorialDungeonFakeParties();
        auto units = CheckVirtualUnit(battle, battle.userParty);
        // CheckVirtualUnit leaves the team unset, so it is filled in here.
        for (auto& unit : units)
            unit.team = team;
        return units;
    }

    // Matches each slot of the party with a lent hero by UID. The commander's slot and slots
    // without a match give no unit, so the result may be shorter than the party.
    std::vector<PlayUnitInfo> CheckVirtualUnit(Battle& battle, const std::vector<Ref<BRPartyInfo>>& party) override
    {
        const auto lent = BMContents::GetTutorialDungeonFakeUnitInfoAndItems();
        std::vector<PlayUnitInfo> units;
        for (const auto& slot : party) {
            auto hero = FindBy(lent, &BRUnitInfoAndItem::UID, slot->UnitUID);
            if (!hero || slot->SlotIndex == ToInt(EUnitPosition::ECommander))
                continue;
            // A hero who is rejected for this slot gives way to the base unit that the rule names.
            // If it names none, he stays.
            if (const auto verdict = BMContents::CheckLimitSlot(battle.dungeonID, slot->SlotIndex, hero);
                verdict.rejected && verdict.baseUnit)
                hero = verdict.baseUnit;
            // Set after the exchange, so that a substitute gets the slot's switch as well.
            hero->skillOnOff = slot->SkillOnOff;
            units.push_back({.pos = static_cast<EUnitPosition>(slot->SlotIndex), .unitInfo = hero});
        }
        return units;
    }

    void RM_CreateChainMode(Battle& battle, NextTrunSync& turn) override
    {
        // The base class goes first, so that the change also reaches the blocks it creates for
        // this turn.
        BattleMode::RM_CreateChainMode(battle, turn);
        if (lesson.Is(TutorialPlaySceneStep::ExSkillBlock))
            MakeBlocksSpecial(battle);
    }

private:
    const TutorialLesson& lesson;
};

} // namespace

// The first battle. The tutorial's steps say which move they wait for, and the pointer shows it on the blocks as they were dealt.
class TutorialPlayScene : public PlayBaseScene {
public:
    std::int32_t testbitFlag = 0; // the stars that WinTest reports
    FIELDS_OF(PlayBaseScene, testbitFlag)

    void WinTest() override
    {
        // GameEnd then reports testbitFlag in place of the missions that were really fulfilled.
        usesTestStars = true;
        WinAtOnce();
    }

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<TutorialMode>(lesson); }
    std::unique_ptr<ChainGestures> CreateGestures() override { return std::make_unique<TutorialGestures>(lesson); }

    void Start() override
    {
        // Subscribed before the base class starts, so that events raised during its start are
        // heard too.
        BMTutorial::OnDispatchEvent().Subscribe(this, [this](const Ref<TutorialEvent>& event) { OnTutorialEvent(*event); });
        PlayBaseScene::Start();
    }

    void Prepare() override
    {
        // First lets a single reply through, so the result is built once.
        GameServer::OnDungeonEnd().First().Subscribe(this, [this](const Rewards& rewards) { Ended(rewards); });
    }

    void LoadingComplete() override
    {
        if (const auto steps = BMTutorial::common())
            steps->LoadingCompleteGameScene();
    }

    void Update() override
    {
        PlayBaseScene::Update();
        // Frames may pass before the battle and the panel exist, and ShowNextMove uses both
        // without a check.
        if (battle && pannel)
            ShowNextMove();
    }

    void OnClickStartBtn() override
    {
        if (!lesson.MayStart())
            return;
        // MayStart has already refused the steps that want a block fused or placed. In the
        // remaining steps the button works, but it completes only the one that asks for it.
        if (lesson.Is(TutorialPlaySceneStep::StartActionBtn))
            lesson.CompleteTutorialItem();
        PlayBaseScene::OnClickStartBtn();
    }

    // Only for the step that waits for it: the end of a battle in several waves is still to come.
    void NextWaveView() override
    {
        if (lesson.Is(TutorialPlaySceneStep::WaitExSkill))
            lesson.CompleteTutorialItem();
    }

    void GameEnd() override
    {
        // The answer arrives through the subscription made in Prepare and goes on to Ended.
        GameServer::DungeonEndReq(battle->dungeonID, battle->dungeonClear, battle->autoPlayOn,
                                  usesTestStars ? testbitFlag : CheckMissionClear(*battle),
                                  fmt::format("turn {}", battle->currentTurn));
    }

private:
    void OnTutorialEvent(const TutorialEvent& event)
    {
        // Dealt with before Await, which does not know this type and would refuse it.
        if (event.tutorialEventType == TutorialEventType::DungeonClearPopup)
            return ShowResult();
        if (!lesson.Await(event))
            return;
        // Nothing more happens in a battle that is over, so the steps that are left pass.
        if (popupboxArg)
            return lesson.CompleteTutorialItem();
        // After a change of wave the blocks have been dealt already, though the turn hasn't begun.
        if (lesson.Is(TutorialPlaySceneStep::ExSkillBlock) && battle) {
            // If there is no battle yet, this is skipped, and TutorialMode makes the change when
            // the blocks are dealt.
            MakeBlocksSpecial(*battle);
            battle->board.UpdatePlayChainList();
        }
    }

    void Ended(const Rewards& rewards)
    {
        endReport.Answered();
        // Set before the item is completed, because that may bring the DungeonClearPopup event,
        // and ShowResult shows nothing without it. OnTutorialEvent also takes it as the sign that
        // the battle is over.
        popupboxArg = Ref<PBDungeonResult>::Make();
        popupboxArg->dungeonID = battle->dungeonID;
        popupboxArg->dungeonName = BMContents::DungeonName(battle->dungeonID);
        popupboxArg->listResource = rewards;
        popupboxArg->clear = battle->dungeonClear == DungeonClear::Won;
        popupboxArg->retryVisible = popupboxArg->nextStageVisible = false;
        // A lost battle leaves the tutorial unfinished, so the hub begins it again.
        if (popupboxArg->clear)
            lesson.CompleteTutorialItem();
        else
            ShowResult();
    }

    void ShowResult()
    {
        if (!popupboxArg)
            return;
        BMPopupBox::ShowPopupBox(popupboxArg);
        BMUserInfo::ShowWaitingRankUp();
    }

    void ShowNextMove()
    {
        // An item without a pointer leaves the start button's ring alone, and nothing is pointed
        // at.
        const auto pointer = lesson.currentTutorialItem ? lesson.currentTutorialItem->Object()->Get<TutorialPointer>() : nullptr;
        const auto isDragged = [](const auto& chain) { return chain->chainActionState == PlayChainActionState::Drag; };
        if (!pointer)
            return;
        ShowPart(controls->startTurnParticle, false); // one ring at a time
        // While a block is being dragged the pointer keeps its last target.
        if (std::ranges::none_of(pannel->WaitChains(), isDragged))
            pointer->PointAt(NextMove());
    }

    // Chooses what to point at: a pair to fuse first, then a block to place, then the start
    // button. An empty list means that there is nothing to show, as while the controls are closed.
    std::vector<Link<SceneObject>> NextMove()
    {
        if (!battle->isControlOpen || battle->checkGameEnd)
            return {};
        const bool isFusionMeant = lesson.Is(TutorialPlaySceneStep::FusionSkillBlock);
        if (isFusionMeant || lesson.IsFree())
            if (const auto pair = FindFusion(); !pair.empty())
                return pair;
        // As when the mana is spent.
        if (isFusionMeant) {
            // The step asks for a fusion but no pair can be shown. MayStart refuses the button
            // during this step, so the player would be stuck if it were not completed here.
            lesson.CompleteTutorialItem();
            return {};
        }
        // The start button is chosen when the step asks for it, when no slot is free, or when no
        // block may be touched.
        const auto block = lesson.Is(TutorialPlaySceneStep::StartActionBtn) || !HasFreeSlot() ? nullptr : FindStrongest();
        return {block ? block->Object() : controls->startTurn->Object()};
    }

    std::vector<Link<SceneObject>> FindFusion() const
    {
        const ChainBar& bar = battle->board.GetTeamControlChain(battle->myTeam);
        // Neighbours are tried first, then pairs further apart, each in both directions. With four
        // blocks the order is 0-1, 1-2, 2-3, then 0-2, 1-3, then 0-3. With fewer than two blocks
        // the loop does not run.
        for (std::size_t way = 1; way < bar.size(); ++way)
            for (std::size_t i = 0; i + way < bar.size(); ++i)
                for (const auto& [from, to] : {std::pair(bar[i], bar[i + way]), {bar[i + way], bar[i]}})
                    if ((!lesson.Is(TutorialPlaySceneStep::FusionSkillBlock) ||
                         (lesson.IsMeant(*from) && lesson.MayFuseWith(*to))) &&
                        battle->board.CanFuse(from, to))
                        return ObjectsOf({from, to});
        return {};
    }

    std::vector<Link<SceneObject>> ObjectsOf(const ChainBar& blocks) const
    {
        std::vector<Link<SceneObject>> objects;
        for (const auto& block : blocks)
            if (const auto chain = pannel->ChainOf(block))
                objects.push_back(chain->Object());
        // All or nothing: if one block has no chain in the panel, half a pair would mislead.
        // NextMove takes the empty list as no fusion.
        return objects.size() == blocks.size() ? objects : std::vector<Link<SceneObject>>();
    }

    bool HasFreeSlot() const
    {
        return std::ranges::any_of(battle->board.PlayChainList(), [this](const auto& slot) {
            return slot->currentTeam == battle->myTeam && slot->IsEmptySlot();
        });
    }

    Link<PlayChain2> FindStrongest() const
    {
        Link<PlayChain2> strongest;
        // The comparison is strict, so of equally strong blocks the first one stays chosen and the
        // pointer does not jump between them. Null if no block qualifies.
        for (const auto& chain : pannel->WaitChains())
            if (chain->block->currentTeam == battle->myTeam && lesson.MayTouch(*chain->block) &&
                (!strongest || chain->block->GetChainSumCount() > strongest->block->GetChainSumCount()))
                strongest = chain;
        return strongest;
    }

    TutorialLesson lesson;
    // Null until the server has answered the end of the battle.
    Ref<PBDungeonResult> popupboxArg;
    bool usesTestStars = false;
};
COMPONENT(TutorialPlayScene)
