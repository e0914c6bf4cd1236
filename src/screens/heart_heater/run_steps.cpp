/*
 * Holds the steps that the heart heater's screens share. The grade and the popup after a chapter
 * follow the player's state at the moment of the call, while the season watch remembers the season
 * it began with and compares against that.
 */
#include "screens/heart_heater/run_steps.h"

#include "base/enums/modes/season_type.h"
#include "base/records/dungeons/br_heart_heater_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/rules/events/locks.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"

namespace HeartHeater {

namespace {

constexpr std::int32_t SeasonOverText = 35525;
constexpr double SecondsBetweenSeasonChecks = 3;

} // namespace

EGrade GradeOfRun()
{
    return BMHeartHeater::GetGradeByStoryGroup(BMUserInfo::GetHeartHeaterStoryGroup());
}

void OpenTeamScreen(std::int32_t dungeonID)
{
    BMScene::LoadScene(Ref<SAStage>::Make(SceneType::EHeartHeaterTeamSetting, ContentsType::HeartHeaterDungeon, dungeonID));
}

void ShowWhatFollowsChapter()
{
    if (BMScene::CurrentScene() != SceneType::EHeartHeaterMain)
        return; // the map asks again when it is entered
    BMPopupBox::ShowPopupBox(BMUserInfo::IsClearHeartHeaterAllChapter() ? "PopupBoxHeartHeaterChapterFinish"_popup
                                                                        : "PopupBoxHeartHeaterChapterSelect"_popup);
}

void WatchSeasonEnd(Owner* screen)
{
    // The switch is read once. While it is off no watch begins, and a later change takes effect
    // only at the next call.
    if (BMEvent::CheckSystemFunctionOff(SystemFunction::HeartHeaterSeasonEnd))
        return;
    // A refresh or a new login may bring the next season before the end of the run's has been seen.
    const auto isOver = [season = BMUserInfo::State().heartHeaterInfo->seasonRoguelike] {
        // The season is captured by value when the watch begins, so a state that has moved on to
        // another season still counts as the end of this one.
        return BMUserInfo::IsTimeOutHeartHeaterSeason() || !BMUserInfo::CheckSeasonValue(SeasonType::HeartHeater, season);
    };
    // The condition is tested at most once in three seconds, not in each frame. First lets a
    // single match through, so the notice can't appear again and again while the season stays
    // over.
    EveryFrame().ThrottleFirst(SecondsBetweenSeasonChecks).First(isOver).Subscribe(screen, [screen] {
        const auto notice = BMPopupBox::ShowMessage(BMString::GetString(SeasonOverText));
        // The hub is loaded only when the player confirms the notice.
        notice->subjectConfirm.Subscribe(screen, [] { BMScene::LoadScene(SceneType::EMenu); });
    });
}

} // namespace HeartHeater
