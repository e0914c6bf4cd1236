#include "account/auth.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/battles/dungeons.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "net/session/br_net_game_server.h"
#include "widgets/rewards/star_reward_info_box.h"
#include "widgets/team/dungeon_repeat.h"
#include "widgets/team/team_launch_scene.h"
#include "widgets/timers/dungeon_enable_time.h"

namespace {

// The dungeon at which the map opens once this one is won; -1 if there is none.
std::int32_t DungeonAfter(const DungeonData& dungeon)
{
    const auto floor = BMContents::GetCurrentFloorDungeonList(dungeon.ModeType());
    if (!floor.empty() && floor.back()->DungeonID() == dungeon.DungeonID())
        return BMContents::GetNextDungeonID(dungeon.ModeType(), dungeon.DungeonID());
    const auto next = std::ranges::find(floor, dungeon.FloorIndex() + 1, [](const auto& one) { return one->FloorIndex(); });
    return next != floor.end() ? (*next)->DungeonID() : -1;
}

} // namespace

// The team screen of the story dungeons. Only a dungeon that has been cleared before costs tickets.
class DungeonTeamSelectSceneInit : public TeamLaunchScene, public IDungeonRepeat {
public:
    Link<Label> strDungeonTitle, floorName;
    Link<SceneObject> dungeonDescUI; // holds the cost
    Link<BCTMPro> dungeonDescText;
    Link<StarRewardInfoBox> starRewardInfoBox;
    Link<DungeonEnableTime> dungeonEnableTime; // optional
    FIELDS_OF(TeamLaunchScene, strDungeonTitle, floorName, dungeonDescUI, dungeonDescText, starRewardInfoBox, dungeonEnableTime)

    void InGameRepeatStart(std::int32_t) override { InGameStart(); }

protected:
    void Start() override
    {
        TeamLaunchScene::Start();
        strDungeonTitle->SetText(BMContents::DungeonName(dungeonData));
        floorName->SetText(BMContents::GetFloorName(dungeonData->Floor(), dungeonData->storySeason));
        dungeonDescUI->Show(dungeonData->UseTickCount != 0 && IsCleared());
        dungeonDescText->SetText(dungeonData->UseTickCount);
        starRewardInfoBox->InitStarRewardInfoBox(dungeonData->DungeonID());
        if (dungeonEnableTime)
            WaitForOpening();
    }

    void OnStartPressed() override
    {
        BMUserInfo::State().dungeonRepeatPlayInfo->Clear();
        InGameStart();
    }

    bool MayStart() override
    {
        const BRResourceInfo tickets(ResourceType::TotalDungeonTicket, -1, -1, dungeonData->UseTickCount);
        return !IsCleared() || HasOrOffer(tickets, /*isCountEditable=*/true, BMError::Error_NotEnoughtStoryDungeonJoinCost);
    }

    void SendStart(const PartySlots& changed) override
    {
        BMAuth::State().lastNextDungeonID = DungeonAfter(*dungeonData);
        BRNetGameServer::Instance().proxy.DungeonStartReq(RmiContext::Reliable, dungeonData->DungeonID(), changed);
    }

    bool PlaysStory() const override { return !IsCleared(); }
    SceneType BattleScene() const override { return SceneType::EDungeonPlay; }

private:
    bool IsCleared() const { return BMContents::CheckDungeonClear(dungeonData->DungeonID()); }

    void WaitForOpening()
    {
        DateTime opens;
        const bool isOpen = BMUserInfo::CheckDungeonOpenEnable(*dungeonData, opens);
        ShowOpen(isOpen);
        if (isOpen)
            return;
        dungeonEnableTime->OnTimeUIOff().Subscribe(this, [this] { ShowOpen(true); });
        dungeonEnableTime->SetTime(opens, dungeonData->DungeonID());
    }

    void ShowOpen(bool isOpen)
    {
        dungeonEnableTime->Object()->Show(!isOpen);
        dungeonEnableTime->TimeOnOff(!isOpen);
        GameStartBtn->SetUsable(isOpen);
    }
};
COMPONENT(DungeonTeamSelectSceneInit)
