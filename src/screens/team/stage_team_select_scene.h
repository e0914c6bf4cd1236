#pragma once

#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/rewards/star_reward_info_box.h"
#include "widgets/team/dungeon_repeat.h"
#include "widgets/team/team_launch_scene.h"
#include "widgets/timers/dungeon_enable_time.h"

// The dungeon at which the map opens once this one is won; -1 if there is none.
std::int32_t DungeonAfter(const DungeonData& dungeon);

// The team screen of a stage on the story map, in either difficulty. Only a stage that has been cleared before costs tickets.
class StageTeamSelectScene : public TeamLaunchScene, public IDungeonRepeat {
public:
    Link<Label> strDungeonTitle, floorName;
    Link<SceneObject> dungeonDescUI; // holds the cost
    Link<BCTMPro> dungeonDescText;
    Link<StarRewardInfoBox> starRewardInfoBox;
    Link<DungeonEnableTime> dungeonEnableTime; // optional
    FIELDS_OF(TeamLaunchScene, strDungeonTitle, floorName, dungeonDescUI, dungeonDescText, starRewardInfoBox, dungeonEnableTime)

    void InGameRepeatStart(std::int32_t) override { InGameStart(); }

protected:
    virtual void SendStageStart(const PartySlots& changed) = 0;

    void Start() override;
    bool IsCleared() const;

private:
    void OnStartPressed() final;
    bool MayStart() final;
    void SendStart(const PartySlots& changed) final;

    void WaitForOpening();
    void ShowOpen(bool isOpen);
};
