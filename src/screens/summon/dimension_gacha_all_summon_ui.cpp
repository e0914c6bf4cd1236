/*
 * Follows the cube's record that the DimensionGachaDataDependency above it in the scene publishes,
 * and redraws the tally at each one it gets. A press on the reward opens the page that fits its
 * kind, as the cell holds it at that moment.
 */
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_scene_card.h"
#include "base/records/summons/br_dimension_gacha.h"
#include "base/records/summons/br_dimension_gacha_summon.h"
#include "data/rules/items/scene_cards.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/actions/collection_page.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "screens/summon/dimension_gacha_data_dependency.h"
#include "widgets/cells/resource_reward.h"

namespace {

void ShowSceneCard(std::int32_t cardID)
{
    const auto page = Ref<PBCollectionSceneCardDetail>::Make();
    // The page gets the card fully grown, so it shows what the prize can become and not the state
    // of one that the player owns.
    page->sceneCard = BMUnit::FullyGrownSceneCard(cardID);
    BMPopupBox::ShowPopupBox(page);
}

} // namespace

// Counts the slots of the shown cube that the player has taken, and celebrates when they all are.
class DimensionGachaAllSummonUI : public Component {
public:
    Link<BCTMPro> quest;
    Link<ResourceReward> reward; // may be none
    Link<ParticleSystem> particle;
    Link<SceneObject> getObj;
    FIELDS_OF(Component, quest, reward, particle, getObj)

protected:
    void Start() override
    {
        // Covers a missing reward cell as well as one without a button; the panel then just
        // counts.
        if (const auto button = reward ? reward->Object()->Get<Button>() : nullptr)
            button->OnPress().Subscribe(this, [this] { ShowReward(); });
        const auto data = Object()->GetAbove<DimensionGachaDataDependency>();
        // NotNone drops the values published while there is no record, so Count can take a
        // reference.
        data->OnGachaInfoAsObservable().NotNone().Subscribe(this, [this](const Ref<BRDimensionGacha>& cube) { Count(*cube); });
    }

private:
    void Count(const BRDimensionGacha& cube)
    {
        const auto taken = std::ranges::count_if(cube.vecSummon, [](const auto& slot) { return slot->SoldOut; });
        // With 9 of 10 slots sold out the text gets 9 and 10 and nothing celebrates; the tenth
        // makes both numbers equal. A complete cube that is published again plays the effect
        // again.
        const bool hasAll = taken == cube.GetGachaCount();
        quest->SetText(static_cast<std::int32_t>(taken), cube.GetGachaCount());
        getObj->Show(hasAll);
        particle->Object()->Show(hasAll);
        if (hasAll)
            particle->Play();
    }

    void ShowReward()
    {
        const auto product = reward->brResourceInfo;
        // For a scene card Type2 is the card's id. Products of other kinds go to the collection
        // page whole, and an empty cell opens nothing.
        if (product && product->Type1 == ToInt(ResourceType::SceneCard))
            ShowSceneCard(product->Type2);
        else if (product)
            ShowCollectionPage(*product);
    }
};
COMPONENT(DimensionGachaAllSummonUI)
