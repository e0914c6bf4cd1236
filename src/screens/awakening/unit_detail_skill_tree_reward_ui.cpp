/*
 * Draws a hero's awakening rewards as markers along a bar that fills with his progress, and claims
 * what is due at the press of a button. Nothing is changed locally on a claim: the request goes
 * through a guard, and the bar is redrawn when the scene publishes the changed hero. Each redraw
 * is given the reward grade claimed before it, so that only freshly claimed markers play their
 * particles.
 */
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/element_holders.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/awakening.h"
#include "net/protocol/game/awakening.h"
#include "net/session/request_guard.h"
#include "screens/awakening/unit_detail_skill_tree_scene_init.h"
#include "widgets/cells/resource_reward.h"

namespace {

constexpr float MarkerHeight = 35;

} // namespace

// The track of rewards below the tree, which fills with every node in force and every grade.
class UnitDetailSkillTreeRewardUI : public Component {
public:
    Link<UnitDetailSkillTreeSceneInit> dependencyData;
    Link<BCTMPro> levelText;
    Link<SceneObject> totalMissionLine;
    Link<SceneObject> totalMissionRewardDummy; // a marker: `image1` says claimed, `image2` due
    Link<SceneObject> totalMissionRewardParent;
    Link<Button> rewardBtn;
    FIELDS_OF(Component, dependencyData, levelText, totalMissionLine, totalMissionRewardDummy, totalMissionRewardParent,
              rewardBtn)

protected:
    void Start() override
    {
        totalMissionRewardDummy->Show(false);
        rewardBtn->OnPress().Subscribe(this, [this] { Claim(); });
        dependencyData->OnSelectUnit()
            .Merge(dependencyData->OnUnitChanged())
            .Subscribe(this, [this](const Ref<BRUnitInfo>& hero) {
                const auto before = std::exchange(unitInfo, hero);
                // For the same hero the earlier record tells what was claimed before; for another
                // hero his own number is used, which leaves no marker to play. If the claimed
                // grade goes from 2 to 4, the markers with index 3 and 4 play.
                Draw(before && before->UID == hero->UID ? before->AwakenRewardGrade : hero->AwakenRewardGrade);
            });
    }

private:
    void Claim()
    {
        const auto cheer = [] { BMSound::Instance()->PlayAudioClipEffectSound("sfx_GetReward"); };
        if (unitInfo)
            claim.Send(this, [&] { GameServer::UnitAwakenRewardReq(unitInfo->UID); }, GameServer::OnUnitAwakenRewardAck(), cheer);
    }

    // Sparks fly from what has been claimed since.
    void Draw(std::int32_t claimedBefore)
    {
        const auto row = BMUnit::ExpectedUnitInfo(unitInfo->ID);
        const auto rewards = BMUnit::GetAwakenRewardList(row ? row->awakenRewardGroup : -1);
        const auto due = BMUnit::GetDueAwakenRewards(*unitInfo);
        // The highest condition value is the full length of the track. Starting from 1 keeps the
        // division below from dividing by zero when there are no rewards.
        std::int32_t full = 1;
        for (const auto& reward : rewards)
            full = std::max(full, reward->conditionValue);
        // With a full length of 20, a value of 5 gives 0.25, and 25 is held at 1 so that the bar
        // never runs past its end.
        const auto shareOf = [full](std::int32_t value) { return std::min(1.0f, float(value) / float(full)); };

        // The list is emptied as the old markers are destroyed, so that a redraw doesn't pile new
        // ones on top of them.
        for (const auto& marker : std::exchange(markers, {}))
            marker->Destroy();
        for (const auto& reward : rewards) {
            const auto marker = AddMarker(*reward, shareOf(reward->conditionValue), std::ranges::count(due, reward) > 0);
            if (reward->rewardIndex > claimedBefore && reward->rewardIndex <= unitInfo->AwakenRewardGrade)
                marker->GetBelow<ParticleSystem>()->Play();
        }
        // The line stretches between its anchors, from the left edge to the hero's share of the
        // progress.
        totalMissionLine->transform.SetAnchors({0, 0}, {shareOf(BMUnit::GetAwakenProgress(*unitInfo)), 1});
        // The number shown is one above the last claimed grade: with 0 claimed it reads 1.
        levelText->SetText(unitInfo->AwakenRewardGrade + 1);
        rewardBtn->Object()->Show(!due.empty());
    }

    // Anchored at its share of the track, whose width follows the screen's.
    Link<SceneObject> AddMarker(const UnitAwakenReward& reward, float share, bool isDue)
    {
        const auto marker = markers.emplace_back(totalMissionRewardDummy->Copy(totalMissionRewardParent));
        marker->transform.SetAnchor({share, 0});
        marker->transform.SetAnchoredPosition({0, MarkerHeight});
        marker->Show(true);
        marker->Get<Pair2BCTMUI>()->text1->SetText(reward.conditionValue);
        const auto marks = marker->Get<Pair2ImageUI>();
        marks->image1->Object()->Show(unitInfo->AwakenRewardGrade >= reward.rewardIndex);
        marks->image2->Object()->Show(isDue);
        if (const auto amount = reward.ToBRResource())
            marker->GetBelow<ResourceReward>()->Init(amount);
        return marker;
    }

    Ref<BRUnitInfo> unitInfo;
    std::vector<Link<SceneObject>> markers;
    RequestGuard claim;
};
COMPONENT(UnitDetailSkillTreeRewardUI)
