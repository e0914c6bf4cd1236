#include "base/records/account/br_resource_info.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/rewards.h"
#include "framework/sound/bm_sound.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/scene_card_profile.h"
#include "widgets/rewards/reward_popup.h"

namespace {

constexpr float SceneCardScale = 0.6f;
constexpr double SecondsBeforeReveal = 0.2;
constexpr double SecondsBetweenCells = 0.05;
constexpr double PopSeconds = 0.25;

bool IsSceneCard(const Ref<BRResourceInfo>& reward)
{
    return reward->Type1 == ToInt(ResourceType::SceneCard);
}

} // namespace

// A list of rewards, whose cells pop in one after the other.
class PopupBoxGetReward : public RewardPopup {
public:
    Link<SceneObject> materialLayout;
    FIELDS_OF(RewardPopup, materialLayout)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGetReward>(boxArg); }

protected:
    void Start() override
    {
        Run(Fill());
        CloseOnDeliberatePress();
    }

private:
    Sequence Fill()
    {
        const auto rewards = arg->resourceList;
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

    static void DrawCard(Link<SceneObject> card, const BRResourceInfo& reward)
    {
        card->transform.SetLocalScale(SceneCardScale);
        card->Get<SceneCardProfile>()->Init(reward, false);
    }

    // A cell waits at no size. So it keeps its place, and the rows don't shift while they fill.
    static void DrawCell(Link<SceneObject> cell, const Ref<BRResourceInfo>& reward)
    {
        cell->transform.SetLocalScale(0);
        cell->Get<ResourceReward>()->Init(reward);
        if (reward->Type1 == ToInt(ResourceType::UnitPieces))
            BMSound::Instance()->PlayAudioClipVoiceByUnitID(reward->Type2, VoiceType::vGetHero);
    }

    Sequence Reveal(bool cellsWait)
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

    Ref<PBGetReward> arg;
};
COMPONENT(PopupBoxGetReward)
