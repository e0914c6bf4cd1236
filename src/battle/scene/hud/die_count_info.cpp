/*
 * Shows how far a world raid has come: kills fill a bar with reward markers along it, and the live
 * count drives the boss's level. InitInfo has to run first, as it stores the dungeon data and lets
 * PlaceRewards set maxDie, the scale of BarLength. InitBossLevels measures the markers that
 * PlaceRewards has made, so it must follow it. Later updates come by direct call or through the
 * subjects wired in Created, with the same effect.
 */
#include "battle/scene/hud/die_count_info.h"

#include "battle/core/test_tools.h"
#include "battle/scene/bars/bar_parts.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/core/share.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward_preview.h"

COMPONENT(DieCountInfo)

namespace {

constexpr std::array GroupTitleNames{21127, 21128, 21129, 21130};
constexpr float MarkerHeight = 3;
constexpr float BossMarkGap = 5;
constexpr double BossStepSeconds = 0.1;
constexpr double GaugeSeconds = 0.3;
constexpr double DrainRestSeconds = 3;
constexpr double EffectSeconds = 4;

} // namespace

void DieCountInfo::Created()
{
    chageDieInfo.Subscribe(this, [this](std::int32_t count) { UpdateInfo(count); });
    chageLiveInfo.Subscribe(this, [this](std::int32_t count) { UpdateLiveCountInfo(count); });
    bossDieInfo.Subscribe(this, [this] { UpdateBossInfo(); });
}

void DieCountInfo::InitInfo(Ref<const DungeonData> dungeon)
{
    dungeonData = std::move(dungeon);
    const WorldRaidDungeonList& raid = *dungeonData->worldRaidDungeonList;
    // Groups 2 to 4 use the entries at 1 to 3, and any other group the first. Group 3 gives index
    // 2 and so the text 21129; group 7 gives index 0 and 21127.
    const std::int32_t title = GroupTitleNames[raid.groupID >= 2 && raid.groupID <= 4 ? raid.groupID - 1 : 0];
    for (const auto& label : {textLevel, textLevelShadow})
        if (label)
            label->SetStringID(title);
    BarParts::ShowBossPicture(raid.BossID, bossImage);

    PlaceRewards();
    for (const auto& count : {textCount, textLiveCount})
        count->SetText(0);
    if (bossInfo)
        InitBossLevels();
    if (AreTestToolsOn())
        textLiveCount->Object()->Show(true);
}

void DieCountInfo::PlaceRewards()
{
    const std::int32_t id = dungeonData->DungeonID();
    const std::int32_t lastIndex = BMContents::GetWorldRaidMaxRewardIndex(id);
    const auto lastRows = BMContents::GetWorldRaidDungeonRewardList(id, lastIndex);
    // The kills of the last reward stand for the full bar. Without rows for it maxDie becomes -1,
    // and BarLength then returns 0 for any count.
    maxDie = lastRows.empty() ? -1 : lastRows.front()->monsterKillCount;

    for (std::int32_t index = 1; index <= lastIndex; ++index) {
        const WorldRaidRewardStep step = BMContents::GetWorldRaidDungeonRewardToBrResourceList(id, index);
        const auto made = rewardOrigin->Object()->Copy(rewardParent);
        made->Show(true);
        const auto marker = rewardList.emplace_back(made->Get<ResourceRewardPreview>());
        marker->Init(step.rewards, step.killCount);
        marker->DisAble(true);

        // Positions count from the middle of the parent, hence the half width. With a width of 600
        // and a maxDie of 60, the marker for 30 kills lands at 0 and the one for 60 at 300.
        const float x = BarLength(step.killCount) - rewardParent->transform.Width() * 0.5f;
        made->transform.SetAnchoredPosition({x, MarkerHeight});
        // The boss mark goes just to the right of the marker for the last wave before the boss
        // level, with a gap of 5; its height is kept.
        if (index == dungeonData->worldRaidDungeonList->bossWaveCount)
            bossMark->transform.SetAnchoredPosition(
                {x + made->transform.Width() + BossMarkGap, bossMark->transform.AnchoredPosition().y});
    }
}

void DieCountInfo::InitBossLevels()
{
    const std::size_t steps = rewardList.size();
    // The kills between the last two markers: counts of 40 and 60 give 20. A single marker counts
    // in full, and none gives 0.
    const std::int32_t lastStep = (steps > 0 ? rewardList[steps - 1]->count : 0) - (steps > 1 ? rewardList[steps - 2]->count : 0);
    const auto mark = bossMarkImage->Object();
    // Stretches the mark over that last step. If 60 kills are 600 wide, 20 kills are 200, and a
    // mark 100 wide gets a scale of 2.
    Tweens::ScaleX(mark, BarLength(lastStep) / mark->transform.Width(), BossStepSeconds);

    const WorldRaidDungeonList& raid = *dungeonData->worldRaidDungeonList;
    // The threshold of the third level is what fills the gauge.
    maxLevelLiveCount = raid.bossLevelLiveCount_3;
    skillText1->SetText(BMString::GetString(raid.bossLevelSkillDesc_1));
    skillText2->SetText(BMString::GetString(raid.bossLevelSkillDesc_2));
    skillText3->SetText(BMString::GetString(raid.bossLevelSkillDesc_3));
    skillTextBox->Show(false);
    bossInfo->OnPress().Subscribe(this, [this] { skillTextBox->Show(!skillTextBox->IsOn()); });
}

float DieCountInfo::BarLength(std::int32_t kills) const
{
    // The test keeps a maxDie of 0 or -1 from dividing or turning the length negative.
    return maxDie > 0 ? rewardParent->transform.Width() / float(maxDie) * float(kills) : 0;
}

void DieCountInfo::UpdateInfo(std::int32_t dieCount)
{
    textCount->SetText(dieCount);
    BarParts::Fill(totalHPBar, totalHPBar2, ShareOf(dieCount, maxDie));
    // Without a raid ticket the count and the bar still move, but the markers keep the state they
    // have.
    if (BMUserInfo::GetResourceIntValue(ResourceType::WorldRaidTicket) < 1)
        return;
    for (const auto& marker : rewardList)
        marker->SetAble(dieCount);
}

void DieCountInfo::UpdateLiveCountInfo(std::int32_t liveCount)
{
    // Counts that come before InitInfo or after the boss's death are ignored; UpdateBossInfo hides
    // the button that is tested here.
    if (!dungeonData || !bossInfo || !bossInfo->Object()->IsOn())
        return;
    textLiveCount->SetText(liveCount);
    if (maxLevelLiveCount > 0 && liveCountGage)
        Tweens::Fill(liveCountGage, float(liveCount) / float(maxLevelLiveCount), GaugeSeconds);
    // At most one drain effect starts in 3 seconds: counts at 0, 1 and 3.5 seconds play it at 0
    // and 3.5. It shows for 4 seconds, so the second start cuts into the first.
    if (!drainRest) {
        drainRest = Tween::Idle(this, DrainRestSeconds);
        SetEffect(EnumEffect::drain);
    }

    const WorldRaidDungeonList& raid = *dungeonData->worldRaidDungeonList;
    // Each level is tested on its own, so a jump past two thresholds lights both marks in one
    // call.
    LightLevelMark(bossLevelMark1, liveCount >= raid.bossLevelLiveCount_1);
    LightLevelMark(bossLevelMark2, liveCount >= raid.bossLevelLiveCount_2);
    LightLevelMark(bossLevelMark3, liveCount >= raid.bossLevelLiveCount_3);
}

// A lit mark stays lit even if the count falls again, and the effect plays only when a mark is
// newly lit.
void DieCountInfo::LightLevelMark(Link<SceneObject> mark, bool isReached)
{
    if (!mark || !isReached || mark->IsOn())
        return;
    SetEffect(EnumEffect::levelUp);
    mark->Show(true);
}

void DieCountInfo::UpdateBossInfo()
{
    ShowPart(bossInfo, false);
    ShowPart(skillTextBox, false);
}

void DieCountInfo::SetEffect(EnumEffect type)
{
    // One that still shows begins again.
    const auto effect = type == EnumEffect::drain ? berserkdrain : berserkLevelUp;
    effect->Show(false);
    effect->Show(true);
    Tween& end = effectEnds[static_cast<std::size_t>(type)];
    // The earlier timer has to go, or it would hide the restarted effect too soon. Each type has
    // its own, so the two effects don't disturb each other.
    end.Kill();
    end = Tween::Idle(effect.Get(), EffectSeconds).OnComplete([effect] { effect->Show(false); });
}
