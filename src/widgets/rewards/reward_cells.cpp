/*
 * Makes cells for rewards and lets them pop in. Fill creates them under a parent, ordinary ones at
 * scale 0 and cards at their final size; Reveal then walks the parent's children and grows the
 * ordinary ones. HandOver runs both in that order, with voices and a sound between them.
 */
#include "widgets/rewards/reward_cells.h"

#include "base/records/account/br_resource_info.h"
#include "engine/ui/tweens.h"
#include "framework/sound/bm_sound.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/scene_card_profile.h"

namespace RewardCells {

namespace {

constexpr float SceneCardScale = 0.6f;
constexpr double SecondsBetweenGains = 0.05;
constexpr double PopSeconds = 0.25;

bool IsSceneCard(const Ref<BRResourceInfo>& reward)
{
    return reward->Type1 == ToInt(ResourceType::SceneCard);
}

void DrawCard(Link<SceneObject> card, const BRResourceInfo& reward)
{
    card->transform.SetLocalScale(SceneCardScale);
    card->Get<SceneCardProfile>()->Init(reward, /*bDrawEquipedHero=*/false);
}

// A cell waits at no size. So it keeps its place, and the rows don't shift while they fill.
void DrawCell(Link<SceneObject> cell, const Ref<BRResourceInfo>& reward)
{
    cell->transform.SetLocalScale(0);
    cell->Get<ResourceReward>()->Init(reward);
}

} // namespace

Sequence Fill(Link<SceneObject> parent, std::vector<Ref<BRResourceInfo>> rewards)
{
    // A single reward of another type turns the whole list into ordinary cells, scene cards
    // included.
    const bool onlySceneCard = std::ranges::all_of(rewards, IsSceneCard);
    for (const auto& reward : rewards) {
        // Each cell is awaited before the next is begun, which keeps them in the list's order. If
        // none comes back, that reward is passed over.
        const auto view = co_await Next(CellParts::Make(onlySceneCard ? "SceneCardProfilePF" : "resource_reward", parent));
        if (view && onlySceneCard)
            DrawCard(view, *reward);
        else if (view)
            DrawCell(view, reward);
    }
}

Sequence Reveal(Link<SceneObject> parent, double secondsBetweenCells)
{
    for (const auto& cell : parent->Children()) {
        // Cards already have their size of 0.6, and growing them to 1 would spoil it. Skipping the
        // wait as well lets a list of cards finish at once.
        if (cell->Get<SceneCardProfile>())
            continue;
        // The pause is counted from start to start. At 0.05 seconds, five cells begin within 0.2
        // and overlap, as each takes 0.25 to grow.
        Tweens::Scale(cell, 1, PopSeconds).SetEase(Ease::OutBack);
        co_await Seconds(secondsBetweenCells);
    }
}

Sequence HandOver(Link<SceneObject> parent, std::vector<Ref<BRResourceInfo>> rewards)
{
    co_await Fill(parent, rewards);
    for (const auto& reward : rewards)
        if (reward->Type1 == ToInt(ResourceType::UnitPieces))
            BMSound::Instance()->PlayAudioClipVoiceByUnitID(reward->Type2, VoiceType::vGetHero);
    co_await Seconds(SecondsBeforeReveal);
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_GetReward");
    co_await Reveal(parent, SecondsBetweenGains);
}

} // namespace RewardCells
