/*
 * Draws one card of a summon's result and animates its entrance. A cube's record or the draw of a
 * select summon arrives through a stream; the product for this index is picked from it, Take
 * stores it, and initGacha draws it, at once or when the object is next shown. How the card is
 * dealt depends on the shared list gachaRewardPopupDisplay, so that list has to be filled or
 * cleared before the stream publishes.
 */
#include "base/enums/rewards/resource_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/summons/br_dimension_gacha.h"
#include "base/records/summons/br_dimension_gacha_summon.h"
#include "data/player/br_local_data.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/resources.h"
#include "data/rules/summons/summons.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tweens.h"
#include "framework/actions/collection_page.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/bm_popup_box.h"
#include "screens/summon/dimension_gacha_data_dependency.h"
#include "screens/summon/summon_products.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_profile_long.h"

namespace {

constexpr float SmallScale = 0.7f;
constexpr double EntranceSeconds = 1;
constexpr double FadeSeconds = 0.5;

// Small cards come one after the other: slowly and page by page after a summon, quickly when they are shown again.
constexpr float RevealInterval = 0.2f;
constexpr float ReturnInterval = 0.05f;
constexpr std::int32_t CardsOnPage = 15;

bool IsFreshlySummoned()
{
    // The list of new gains doubles as a flag: the hero tab fills it before it publishes a
    // summon's result and clears it before it shows old cards.
    return !BRLocalData::Instance().gachaRewardPopupDisplay.empty();
}

} // namespace

// One card of a summon's result, below the hero tab. Pieces show their hero first, who then fades.
class DimensionGachaResultItem : public Component {
public:
    std::int32_t index = 1; // its place, from 1
    Link<Image> back;
    Ref<Sprite> normal, rare, ssRare;
    std::vector<Link<ParticleSystem>> openParticles;
    Link<SceneObject> rareEffect;
    Link<ResourceReward> reward;
    Link<UnitProfileLong> profile;
    Link<Label> itemNameText;
    float fadeIntevalTime = 5; // seconds for which the hero of pieces stays
    FIELDS_OF(Component, index, back, normal, rare, ssRare, openParticles, rareEffect, reward, profile, itemNameText,
              fadeIntevalTime)

protected:
    void Created() override
    {
        profile->Object()->Get<Button>()->OnPress().Subscribe(this, [this] { ShowHeroDetail(); });
        reward->Object()->Get<Button>()->OnPress().Subscribe(this, [this] { ShowCollectionPage(*product); });

        const auto data = Object()->GetAbove<DimensionGachaDataDependency>();
        data->OnGachaInfoAsObservable().NotNone().Subscribe(this, [this](const Ref<BRDimensionGacha>& cube) { TakeSlot(*cube); });
        data->OnSelectGachaInfoAsObservable().Subscribe(this, [this](const DimensionGachaDataDependency::Rewards& drawn) {
            // An empty draw means that no select summon is shown, and it must not blank a card
            // that a cube's record has filled. With 10 heroes drawn, card 11 gets null and hides.
            if (!drawn.empty())
                Take(index <= CountOf(drawn) ? drawn[index - 1] : nullptr, /*small=*/true);
        });
    }

    void Shown() override
    {
        // Runs also when a card that was drawn before comes back into sight, so its entrance plays
        // again.
        if (product)
            initGacha();
    }

private:
    // Small cards go by the order of the slots, large ones by their ids.
    void TakeSlot(const BRDimensionGacha& cube)
    {
        // LargeCards is 3, so in a cube of 10 card 4 takes vecSummon[3], while in a cube of 3 card
        // 2 takes the slot whose SlotID is 2, wherever it lies in the list.
        const bool small = cube.GetGachaCount() > DimensionGachaDataDependency::LargeCards;
        const auto inOrder = index <= cube.GetGachaCount() ? cube.vecSummon[index - 1] : nullptr;
        const auto slot = small ? inOrder : FindBy(cube.vecSummon, &BRDimensionGachaSummon::SlotID, index);
        Take(slot ? slot->ProductInfo : nullptr, small);
    }

    // A card that is out of sight draws itself when it is next shown.
    void Take(Ref<BRResourceInfo> next, bool small)
    {
        product = std::move(next);
        gacha10 = small;
        // A visible card gets no call of Shown, so it is drawn here. For a hidden one, Show leads
        // to Shown, and drawing here too would start the entrance twice. Without a product the
        // card is hidden.
        if (product && IsShown())
            initGacha();
        else
            Object()->Show(bool(product));
    }

    // Needs a product; both callers check for it.
    void initGacha()
    {
        const auto kind = ResourceType(product->Type1);
        itemNameText->SetText(kind == ResourceType::Unit ? "" : BMResource::GetResourceName(product));
        // A whole hero is drawn by the profile alone. Pieces get the reward cell as well, which is
        // what remains once their hero has faded.
        reward->Object()->Show(kind != ResourceType::Unit && product->Type1 != -1);
        // -1 marks an entry with nothing to draw: the rest of the card is left as it is and no
        // entrance plays.
        if (product->Type1 == -1)
            return;

        const std::int32_t rareness = BMResource::GetSummonRareness(*product);
        // 1 picks the rare back, 2 the ssRare one and other values the normal one. The effect
        // needs more than 1, so a card of rareness 1 goes without it.
        back->SetSprite(rareness == 1 ? rare : rareness == 2 ? ssRare : normal);
        rareEffect->Show(rareness > 1);
        profile->Object()->Show(SummonProducts::IsOfHero(*product));
        if (SummonProducts::IsOfHero(*product))
            ShowHero(/*fades=*/kind == ResourceType::UnitPieces);
        if (kind != ResourceType::Unit)
            reward->Init(product);
        Enter();
    }

    void ShowHero(bool fades)
    {
        // A fade begun for the card's former product would otherwise go on and hide the new hero.
        sequence.Kill();
        // Pieces carry their hero's id in Type2, so a resource of kind Unit with that id makes the
        // profile show the hero himself.
        profile->Init(BMUnit::BRResourceToInfo({ResourceType::Unit, product->Type2, -1, 1}));
        // Pieces that are shown again start with their hero already invisible. New ones start with
        // him in full and fade him over half a second once fadeIntevalTime has passed.
        profile->canvasGroup->SetAlpha(fades && !IsFreshlySummoned() ? 0 : 1);
        if (fades && IsFreshlySummoned())
            sequence = Tweens::Fade(profile->canvasGroup, 0, FadeSeconds).SetDelay(fadeIntevalTime);
    }

    void Enter()
    {
        const bool isRevealed = gacha10 && IsFreshlySummoned();
        // After a summon card 1 waits 0.2 seconds and card 15 waits 3; for card 16, 15 % 15 + 1 is
        // 1, so the next page begins at 0.2 again. When shown again, card 16 waits 16 * 0.05 = 0.8
        // seconds. Large cards don't wait.
        const float delay = isRevealed ? static_cast<float>((index - 1) % CardsOnPage + 1) * RevealInterval
                            : gacha10  ? static_cast<float>(index) * ReturnInterval
                                       : 0;
        // An entrance that still runs would write over the scale of 0 set next, so it is stopped
        // first.
        Tween::KillAllOn(Object().Get());
        Object()->transform.SetLocalScale(0);
        Tweens::Scale(Object(), gacha10 ? SmallScale : 1, EntranceSeconds).SetDelay(delay).SetEase(Ease::OutElastic, 1, 1);
        for (const auto& sparks : openParticles) {
            // Hidden while the delay changes and then shown, so that the sparks start anew with
            // it. For old cards they stay hidden.
            sparks->Object()->Show(false);
            sparks->SetStartDelay(delay);
            sparks->Object()->Show(IsFreshlySummoned());
        }
    }

    void ShowHeroDetail()
    {
        const auto page = Ref<PBCollectionUnitDetail>::Make();
        page->unitID = profile->unitInfo->ID;
        page->bMaxUnitInfo = false;
        // A negative id names no hero, and the press then opens nothing.
        if (page->unitID >= 0)
            BMPopupBox::ShowPopupBox(page);
    }

    // Null while the card has nothing to show; Take alone sets it.
    Ref<BRResourceInfo> product;
    bool gacha10 = false; // it is one of the small cards
    Tween sequence;       // the hero's fading
};
COMPONENT(DimensionGachaResultItem)
