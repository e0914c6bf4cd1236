/*
 * Draws the icon that leads to the story rush and opens its popup on a press. Start hands UpdateUI
 * to KeepDrawn together with the stream of reward replies, so that a claim brings the icon up to
 * date. UpdateUI first decides whether the icon shows at all, then fills in the goal, and last
 * runs UpdateAlarm, which starts the hops a frame later if something is due.
 */
#include "screens/dungeons/story_rush_icon_ui.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/alarms.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/missions.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "data/rules/missions/mission_info.h"
#include "engine/ui/controls/button.h"
#include "framework/debug_x.h"
#include "framework/popup_args/tutorial.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "widgets/cells/resource_reward.h"

namespace {

constexpr float HopHeight = 2;
constexpr int HopCount = 5;
constexpr double HopSeconds = 0.5;

bool IsOffered(std::int32_t season)
{
    // Each of the two seasons has its own switch; any season but 0 uses that of season 1.
    return !BMEvent::CheckSystemFunctionOff(season == 0 ? SystemFunction::StoryRushOfSeason0
                                                        : SystemFunction::StoryRushOfSeason1) &&
           !BRLocalData::Instance().SelectHardMode && !BMUserInfo::IsStoryRushComplete(season);
}

} // namespace

COMPONENT(StoryRushIconUI)

void StoryRushIconUI::Start()
{
    iconBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox(Ref<PBTutorialArg>::Make("PopupBoxStoryRush"_popup)); });
    KeepDrawn(this, [this] { UpdateUI(); }, GameServer::OnGetMissionRewardAck());
}

void StoryRushIconUI::UpdateUI()
{
    const std::int32_t season = BRLocalData::Instance().SelectDungeonSeason;
    Object()->Show(IsOffered(season));
    if (!Object()->IsOn())
        return;

    const std::int32_t newest = BMContents::GetCurrentClearNextDungeonWithSeason(ContentsType::Dungeon, season);
    const auto target = BMUserInfo::IsStoryRushMssionInfo(season, newest);
    const auto record = target ? BMUserInfo::GetMission(target->missionID) : nullptr;
    // A mission without a record still counts as a goal; one already received doesn't.
    const bool hasGoal = target && !(record && record->IsReceived);
    rewardObj->Show(hasGoal);
    title->Object()->Show(hasGoal);
    if (hasGoal) {
        title->SetText(BMContents::DungeonName(target->GetClearValue()));
        // The cell gets a clone, so that a change to it doesn't reach the shared mission data.
        if (!target->clearReward.empty())
            reward->Init(target->clearReward.front().Clone());
    }
    Run(UpdateAlarm());
}

Sequence StoryRushIconUI::UpdateAlarm()
{
    // Both marks go off at once, so no stale alarm shows while the sequence waits for the next
    // frame.
    alarm->Show(false);
    effect->Show(false);
    co_await NextFrame();

    const bool isDue = BMUserInfo::IsAlarmStoryRush(BRLocalData::Instance().SelectDungeonSeason);
    alarm->Show(isDue);
    effect->Show(isDue);
    if (isDue)
        hops.Begin(Object(), HopHeight, HopCount, HopSeconds).SetDelay(btnActionDelay);
    DebugX::Log("UpdateAlarm");
}
