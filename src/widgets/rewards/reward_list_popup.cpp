#include "widgets/rewards/reward_list_popup.h"

#include "base/records/account/br_resource_info.h"
#include "engine/ui/tweens.h"
#include "framework/sound/bm_sound.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/scene_card_profile.h"

namespace {

constexpr float SceneCardScale = 0.6f;
constexpr double SecondsBeforeReveal = 0.2;
constexpr double SecondsBetweenCells = 0.05;
constexpr double PopSeconds = 0.25;

bool IsSceneCard(const Ref<BRResourceInfo>& reward)
{
    return reward->Type1 == ToInt(ResourceType::SceneCard);
}

void DrawCard(Link<SceneObject> card, const BRResourceInfo& reward)
{
    card->transform.SetLocalScale(SceneCardScale);
    card->Get<SceneCardProfile>()->Init(reward, false);
}

// A cell waits at no size. So it keeps its place, and the rows don't shift while they fill.
void DrawCell(Link<SceneObject> cell, const Ref<BRResourceInfo>& reward)
{
    cell->transform.SetLocalScale(0);
    cell->Get<ResourceReward>()->Init(reward);
    if (reward->Type1 == ToInt(ResourceType::UnitPieces))
        BMSound::Instance()->PlayAudioClipVoiceByUnitID(reward->Type2, VoiceType::vGetHero);
}

} // namespace

void RewardListPopup::Start()
{
    Run(Fill());
    CloseOnDeliberatePress();
}

Sequence RewardListPopup::Fill()
{
    const bool onlySceneCard = std::ranges::all_of(rewards, IsSceneCard);
    for (const auto& reward : rewards) {
        const auto name = onlySceneCard ? "SceneCardProfilePF" : "resource_reward";
        const auto view = co_await Next(CellParts::Make(name, materialLayout));
        if (view && onlySceneCard)
            DrawCard(view, *reward);
        else if (view)
            DrawCell(view, reward);
    }
    co_await Reveal(!onlySceneCard);
}

Sequence RewardListPopup::Reveal(bool cellsWait)
{
    co_await Seconds(SecondsBeforeReveal);
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_GetReward");
    if (!cellsWait)
        co_return;
    for (const auto& cell : materialLayout->Children()) {
        Tweens::Scale(cell, 1, PopSeconds).SetEase(Ease::OutBack);
        co_await Seconds(SecondsBetweenCells);
    }
}
