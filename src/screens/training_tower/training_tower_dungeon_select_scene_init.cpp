#include "base/colors.h"
#include "content/rows/resource_rows.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "data/rules/modes/tower_climbs.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/label.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/dungeons/training_tower_dungeon_item.h"

// The choice of a training tower, with how far it has been climbed and what its next stage gives.
class TrainingTowerDungeonSelectSceneInit : public BaseScene {
public:
    Link<Button> BackSceneBtn, StartBtn;
    Link<Label> StartText; // optional: it is made white
    std::vector<Link<TrainingTowerDungeonItem>> items;
    Link<BCTMPro> maxStage;
    std::vector<Link<BCTMPro>> clearCounts; // the tickets of each tower, from group 1
    Link<ResourceReward> reward1, reward2, reward3;
    Link<SceneObject> rankLimitObj;
    Link<BCTMPro> rankLimitText;
    Color rankLimitTextColor; // while the player's rank is too low
    FIELDS_OF(BaseScene, BackSceneBtn, StartBtn, StartText, items, maxStage, clearCounts, reward1, reward2, reward3, rankLimitObj,
              rankLimitText, rankLimitTextColor)

protected:
    void Start() override
    {
        BMUserInfo::SetContents(ContentsType::TrainingTower, -1);
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
        for (std::int32_t i = 0; i < std::ssize(clearCounts); ++i)
            FollowTickets(i + 1, clearCounts[i]);

        towerGroupID.Set(BMContents::GetFirstTrainingTowerGroup());
        towerGroupID.Subscribe(this, [this](std::int32_t group) { ShowTower(group); });
        StartBtn->OnPress().Subscribe(this, [this] { Enter(); });
        for (const auto& item : items) {
            const std::int32_t group = item->trainingTowerGroupID;
            item->toggle()->SetOn(group == towerGroupID.Value());
            item->toggle()->OnSwitchedOn().Subscribe(this, [this, group] { towerGroupID.Set(group); });
        }
    }

private:
    void FollowTickets(std::int32_t group, Link<BCTMPro> label)
    {
        const auto refill = BMResource::GetResourceRefreshInfo(Type3Key::GetKey(ResourceType::TrainingTowerTicket, group, -1));
        if (!refill)
            return;
        Watch([group] {
            return BMUserInfo::GetResourceValue(ResourceType::TrainingTowerTicket, group);
        }).Subscribe(this, [label, refill](std::int64_t held) { label->SetText(held, refill->MaxResourceCount); });
    }

    void ShowTower(std::int32_t group)
    {
        const auto stage = group > 0 ? BMContents::GetTrainingTowerShownStage(group) : nullptr;
        StartBtn->SetUsable(bool(stage));
        if (!stage)
            return;
        if (StartText)
            StartText->SetColor(BromExtentions::white);
        const bool isClimbed = BMContents::GetCurrentClearNextDungeon(ContentsType::TrainingTower, group) == -1;
        maxStage->SetText(isClimbed ? stage->Stage_index : stage->Stage_index - 1);

        rankLimitObj->Show(BMEvent::CheckLimitContentsLevelLockEvent() && stage->openLv >= 0);
        rankLimitText->SetText(stage->openLv);
        rankLimitText->SetColor(BMContents::CheckContentsOpenUserRank(stage->DungeonID()) ? BromExtentions::white
                                                                                          : rankLimitTextColor);
        ShowRewards(stage->FixedReward());
    }

    void ShowRewards(const Rows<BRDungeonFixedRewardData>& rewards)
    {
        const std::array cells{reward1, reward2, reward3};
        for (std::size_t i = 0; i < cells.size(); ++i) {
            cells[i]->Object()->Show(i < rewards.size());
            if (i < rewards.size())
                cells[i]->Init(rewards[i]->ToBRResourceInfo());
        }
    }

    void Enter()
    {
        BRLocalData::Instance().SelectTrainingTower = BMUserInfo::State().selectTraningTowerGroup = towerGroupID.Value();
        BMScene::LoadScene(SceneType::ETrainingTowerDungeonTeamSetting);
    }

    Reactive<std::int32_t> towerGroupID{1};
};
COMPONENT(TrainingTowerDungeonSelectSceneInit)
