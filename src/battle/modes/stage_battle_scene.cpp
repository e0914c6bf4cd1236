/*
 * Gives the result of a stage battle its two ways on: the same stage again or the next one. Both
 * lead to the team screen that the subclass names, though the next stage may lead back over the
 * previous scene instead. It also supplies the stars for the end request.
 */
#include "battle/modes/stage_battle_scene.h"

#include "account/firebase_message.h"
#include "base/enums/bm_error.h"
#include "battle/core/battle_mode.h"
#include "battle/core/star_missions.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"

void StageBattleScene::WinBitFlagTest()
{
    // Once set, the flag stays for this scene. After the end report has been sent it can't be set
    // any more.
    usesTestStars |= !BMFirebaseMessage::IsReal() && !endReport.IsSent();
    WinAtOnce();
}

std::int32_t StageBattleScene::EarnedStars() const
{
    return usesTestStars ? testbitFlag : CheckMissionClear(*battle);
}

void StageBattleScene::SetUpResult(PBDungeonResult& result)
{
    const std::int32_t next = BMContents::GetNextDungeonID(battle->mode->content, result.dungeonID);
    result.retryVisible = true;
    // A next stage that is already cleared isn't offered, nor one that is still closed.
    result.nextStageVisible =
        next > 0 && !BMContents::CheckDungeonClear(next) && BMContents::CheckDungeonOpen(next) == BMError::None;
    result.callbackNextStage.Subscribe(this, [this, next] { GoOnTo(next); });
    // The ID is copied into the callback, which runs long after this method has returned.
    result.callbackRetry.Subscribe(this, [this, again = result.dungeonID] { OpenTeamScreen(again); });
}

void StageBattleScene::OpenTeamScreen(std::int32_t dungeonID) const
{
    BMScene::LoadScene(Ref<SAStage>::Make(TeamScreen(), battle->mode->content, dungeonID), {.stack = false});
}

// While stages have opening times the way leads over the map, which shows them.
void StageBattleScene::GoOnTo(std::int32_t dungeonID) const
{
    const auto dungeon = BMContents::GetDungeonData(dungeonID);
    // A dungeon without data counts as one without a wait, and goes straight to the team screen.
    const bool mayHaveToWait = !BMEvent::CheckSystemFunctionOff(SystemFunction::OpeningTimes) && dungeon &&
                               !BMEvent::CheckDungeonEnableCoolTimeOff(dungeon->storySeason, dungeon->floor);
    if (!mayHaveToWait)
        return OpenTeamScreen(dungeonID);
    // The choice is stored before the scene changes, so that it is there for the scene that
    // follows.
    BMUserInfo::SetContents(battle->mode->content, dungeonID);
    BMScene::PreScene();
}
