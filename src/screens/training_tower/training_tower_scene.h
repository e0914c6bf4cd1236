#pragma once

#include "data/rules/dungeons/dungeon_data.h"
#include "framework/scenes/base_scene.h"
#include "framework/text/bctm_pro.h"
#include "screens/training_tower/training_tower_dungeon_item.h"
#include "widgets/cells/resource_reward.h"

// The base of the choice of a training tower: how far the chosen one has been climbed, and what its next stage gives.
class TrainingTowerScene : public BaseScene {
public:
    Link<Label> StartText; // optional: it is made white
    std::vector<Link<TrainingTowerDungeonItem>> items;
    Link<BCTMPro> maxStage;
    std::vector<Link<BCTMPro>> clearCounts; // the tickets of each tower, from group 1
    Link<ResourceReward> reward1, reward2, reward3;
    FIELDS_OF(BaseScene, StartText, items, maxStage, clearCounts, reward1, reward2, reward3)

protected:
    void Start() override;

    virtual void OnTowerSwitchedOn(std::int32_t group) { towerGroupID.Set(group); }
    // None for a tower without stages.
    virtual void ShowStage(std::int32_t group, const Ref<const DungeonData>& stage);

    Reactive<std::int32_t> towerGroupID{1};

private:
    void FollowTickets(std::int32_t group, Link<BCTMPro> label);
    void ShowRewards(const Ref<const DungeonData>& stage);
};
