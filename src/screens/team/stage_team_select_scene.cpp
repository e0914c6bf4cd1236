/*
 * Runs the team screen that the story and hard stages share. Start draws the title, cost and star
 * rewards and, where the template has a timer, locks the start button until the dungeon opens. A
 * start goes through MayStart for the tickets and SendStart, which notes the next dungeon and
 * leaves the request to the subclass. Whether the stage was cleared before decides if it costs
 * anything.
 */
#include "screens/team/stage_team_select_scene.h"

#include "account/auth.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/battles/dungeons.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/purchase_popups.h"
#include "net/session/br_net_game_server.h"

std::int32_t DungeonAfter(const DungeonData& dungeon)
{
    const auto floor = BMContents::GetCurrentFloorDungeonList(dungeon.ModeType());
    // The last dungeon of a floor has no successor in this list, so the next one is looked up
    // across floors.
    if (!floor.empty() && floor.back()->DungeonID() == dungeon.DungeonID())
        return BMContents::GetNextDungeonID(dungeon.ModeType(), dungeon.DungeonID());
    // Within a floor the next dungeon is the one whose index is higher by one: after index 3 comes
    // 4. If the floor has none with that index, the result is -1.
    const auto next = std::ranges::find(floor, dungeon.FloorIndex() + 1, [](const auto& one) { return one->FloorIndex(); });
    return next != floor.end() ? (*next)->DungeonID() : -1;
}

void StageTeamSelectScene::Start()
{
    TeamLaunchScene::Start();
    strDungeonTitle->SetText(BMContents::DungeonName(dungeonData));
    floorName->SetText(BMContents::GetFloorName(dungeonData->Floor(), dungeonData->storySeason));
    dungeonDescUI->Show(dungeonData->UseTickCount != 0 && IsCleared());
    dungeonDescText->SetText(dungeonData->UseTickCount);
    starRewardInfoBox->InitStarRewardInfoBox(dungeonData->DungeonID());
    if (dungeonEnableTime)
        WaitForOpening();
    // A long series leaves the count behind what has refilled meanwhile.
    if (IsCleared() && !BMUserInfo::CheckMaxResource(ResourceType::TotalDungeonTicket))
        BRNetGameServer::Instance().checkRefreshResourceReq = true;
}

void StageTeamSelectScene::OnStartPressed()
{
    // Starting by hand drops a former series; a repeated run enters by InGameRepeatStart and keeps
    // it.
    BMUserInfo::State().dungeonRepeatPlayInfo->Clear();
    InGameStart();
}

bool StageTeamSelectScene::MayStart()
{
    const BRResourceInfo tickets(ResourceType::TotalDungeonTicket, -1, -1, dungeonData->UseTickCount);
    // For a stage not yet cleared the test stops here, so neither the ticket check nor its
    // purchase offer comes up.
    return !IsCleared() ||
           BMPopupBox::HasOrOffer(tickets, BMError::Error_NotEnoughtStoryDungeonJoinCost, {.countControllAble = true});
}

void StageTeamSelectScene::SendStart(const PartySlots& changed)
{
    // Noted before the request goes out, so it is in place by the time the reply arrives.
    BMAuth::Unsaved().lastNextDungeonID = DungeonAfter(*dungeonData);
    SendStageStart(changed);
}

bool StageTeamSelectScene::IsCleared() const
{
    return BMContents::CheckDungeonClear(dungeonData->DungeonID());
}

void StageTeamSelectScene::WaitForOpening()
{
    DateTime opens;
    const bool isOpen = BMUserInfo::CheckDungeonOpenEnable(*dungeonData, opens);
    ShowOpen(isOpen);
    if (isOpen)
        return;
    // Listening begins before the time is set, so that even an immediate end of the countdown
    // unlocks the button.
    dungeonEnableTime->OnTimeUIOff().Subscribe(this, [this] { ShowOpen(true); });
    dungeonEnableTime->SetTime(opens, dungeonData->DungeonID());
}

void StageTeamSelectScene::ShowOpen(bool isOpen)
{
    // Needs the optional timer. Its callers are reached only after Start has found one.
    dungeonEnableTime->Object()->Show(!isOpen);
    dungeonEnableTime->TimeOnOff(!isOpen);
    GameStartBtn->SetUsable(isOpen);
}
