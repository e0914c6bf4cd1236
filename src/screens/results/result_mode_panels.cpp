/*
 * Fills the parts of a battle result that depend on the mode. ResultModePanels::Show chooses by
 * the dungeon's mode and calls at most one branch; modes without a branch leave the panels
 * untouched. The figures come from the result, from the player's stored state, and for the raid
 * also from its limits and rewards. Show is meant to run once per panel, because the raid branch
 * adds reward markers without removing earlier ones.
 */
#include "screens/results/result_mode_panels.h"

#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_result.h"
#include "base/records/guild/br_guild_wars_play.h"
#include "content/texts/bm_string.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "data/rules/battles/battle_parameters.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/world_raid.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/message_popups.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward_preview.h"

COMPONENT(GuildWarsPvpPointResourceReward)
COMPONENT(ResultModePanels)

namespace {

constexpr std::int32_t DailyRewardText = 23017;
constexpr std::int32_t NoTurnLimit = -1;
constexpr float MarkerLift = 3;

} // namespace

void GuildWarsPvpPointResourceReward::Init()
{
    Object()->Show(true);
    if (textCount)
        textCount->SetText(std::to_string(displayValue));
}

void ResultModePanels::Show(const DungeonData& dungeon, const PBDungeonResult& result)
{
    switch (dungeon.ModeType()) {
    case ContentsType::GuildWarsPvp:
        // The value has to be set before Init, which writes it into the label. After a defeat Init
        // is not called, so the cell stays hidden.
        guildwarsPvpPoint->displayValue = 1;
        return result.clear ? guildwarsPvpPoint->Init() : void();
    case ContentsType::GuildWarsPve:
        guildwarsPveDamageUI->Object()->Show(true);
        return guildwarsPveDamageUI->SetText(BMUserInfo::State().guildWarsPlay->PveDamage);
    case ContentsType::WorldRaid: return ShowRaid(result);
    case ContentsType::ArenaAttack: return ShowArenaPoints(result);
    case ContentsType::WorldArena: return ShowWorldArena(result);
    default: return;
    }
}

void ResultModePanels::ShowRaid(const PBDungeonResult& result)
{
    const std::int32_t limit = BMContents::GetDungeonLimitTurnValue(result.dungeonID);
    worldRaidMonsterKillCountObj->Show(true);
    worldRaidMonsterKillCount->SetText(result.monsterKillCount);
    // With a limit of 20 and a count of 21, the text receives 20 and 20. A limit of -1 hides the
    // counter, so the text set after it is not seen.
    worldRaidTurnCount->Object()->Show(limit != NoTurnLimit);
    worldRaidTurnCount->SetText(std::min(result.turnCount, limit), limit); // the turn beyond the last is counted, and not played
    ShowRaidRewards(result);
}

// Each stands along the bar where its kills are reached.
void ResultModePanels::ShowRaidRewards(const PBDungeonResult& result)
{
    const std::int32_t last = BMContents::GetWorldRaidMaxRewardIndex(result.dungeonID);
    // The kills needed for the last reward set the full length of the bar, for the markers as well
    // as for the filling.
    const std::int32_t killsForAll = BMContents::GetWorldRaidDungeonRewardToBrResourceList(result.dungeonID, last).killCount;
    // If the last reward needs 50 kills, 20 kills give a share of 0.4. A need of 0 gives 0 instead
    // of a division by zero.
    const auto shareOf = [killsForAll](std::int32_t kills) { return killsForAll > 0 ? float(kills) / float(killsForAll) : 0; };
    for (std::int32_t index = 1; index <= last; ++index) {
        const auto [rewards, kills] = BMContents::GetWorldRaidDungeonRewardToBrResourceList(result.dungeonID, index);
        const auto copy = rewardOrigin->Copy(rewardParent);
        copy->Show(true);
        // Subtracting a half centres the range on the anchor. On a parent 600 wide, a share of 0.4
        // lands at -60, a half at 0 and the last reward at 300.
        copy->transform.SetAnchoredPosition({rewardParent->transform.Width() * (shareOf(kills) - 0.5f), MarkerLift});
        const auto marker = copy->Get<ResourceRewardPreview>();
        marker->Init(rewards, kills);
        marker->DisAble(true);
        marker->SetAble(result.monsterKillCount);
    }
    // Despite its name the bar shows kills. It starts empty and runs up to this battle's share, on
    // the same scale as the markers.
    totalHPBar->SetFillAmount(0);
    Tweens::Fill(totalHPBar, shareOf(result.monsterKillCount), 0.3);
}

void ResultModePanels::ShowArenaPoints(const PBDungeonResult& result)
{
    // Without an arena result there is nothing to compare, so the text stays as it is.
    if (!result.arenaResult)
        return;
    const std::int32_t points = result.arenaResult->iAfterMatchPoint;
    const std::int32_t change = points - result.arenaResult->iBeforeMatchPoint;
    // Going from 1200 to 1185 shows 1185 with a change of -15. A battle that moved no points hides
    // the text.
    arenaPoints->Object()->Show(change != 0);
    arenaPoints->SetText(points, change);
}

// The stored record does not count this battle yet.
void ResultModePanels::ShowWorldArena(const PBDungeonResult& result)
{
    const auto& arena = *BMUserInfo::State().worldArenaInfo;
    if (arena.playMode == WorldArenaInfo::WorldArenaPlayMode::EPlacement) {
        // After a broken link the new login may have brought the record that counts it.
        const BRArenaInfo& standing = *arena.userArenaInfo;
        const auto& end = result.arenaResult;
        // The battle is taken as counted if it moved the points and the stored points already
        // equal those after it. With 3 wins and 1 loss stored, an uncounted victory shows 4 and 1,
        // a counted one 3 and 1. Without an end result it is taken as uncounted.
        const bool isCounted =
            end && end->iAfterMatchPoint != end->iBeforeMatchPoint && standing.iMatchPoint == end->iAfterMatchPoint;
        worldArenaPlacementMatchState->Object()->Show(true);
        worldArenaPlacementMatchState->SetText(standing.TestExamWin + (result.clear && !isCounted),
                                               standing.TestExamLose + (!result.clear && !isCounted));
    } else {
        ShowArenaPoints(result);
    }
    // This stands after both branches, so the message can appear in placement matches as well as
    // in the other play modes.
    if (result.notifyArenaDailyRewardReception)
        BMPopupBox::ShowToast(BMString::GetString(DailyRewardText));
}
