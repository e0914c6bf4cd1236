/*
 * Lets the player pick a hero from a shuffled list and make it from two costs. Start wires the
 * flow: a press on a row sets sceneState, which decides whether the list or the page shows, and
 * then publishes the row's recipe through selectSummonUnit, from which the page is filled. The
 * summon button leads through the checks in Summon to the Create sequence, which plays the effect
 * and sends the request before the effect has run out. The screen at the end passes its way back
 * on to the tab.
 */
#include "screens/summon/dimension_gacha_tab_premium_hero_ui.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "content/assets/asset.h"
#include "content/rows/possessions/unit_info.h"
#include "content/rows/summon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/summons.h"
#include "data/player/possessions/resources.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/premium_heroes.h"
#include "engine/core/random.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/heroes.h"
#include "net/protocol/game/heroes.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/resources/cost_row.h"

namespace {

using Recipe = Ref<const PremiumUnitCreateInfo>;

// The request leaves when this share of the effect has played.
constexpr float SendingShare = 0.7f;

void Portray(const PremiumUnitCreateInfo& recipe, Link<Image> backdrop, Link<UnitDetailSkeletonHelper> figure, Link<BCTMPro> name)
{
    // The number is padded to three digits: a CreateID of 7 asks for img_hero_007.
    BMAsset::LoadSprite("bigimage", "bigimageAtlas", fmt::format("img_hero_{:03}", recipe.CreateID), backdrop);
    figure->SetUnitAnimation(recipe.ResultUnitID, UnitDetailSkeletonHelper::Animation::Wait, /*shadow=*/false);
    // For a unit without info the label keeps the text it had.
    if (const auto hero = BMUnit::GetUnitInfo(recipe.ResultUnitID))
        name->SetStringID(hero->NameID);
}

// Takes the list by value, so the swaps reorder this copy and the list passed in keeps its order.
std::vector<Recipe> Shuffled(std::vector<Recipe> recipes)
{
    // Walks down from the last index and stops before 0, where nothing is left to swap with. Three
    // recipes take two swaps, at 2 and at 1; an empty list starts at -1 and is returned as it is.
    for (std::int32_t last = CountOf(recipes) - 1; last > 0; --last)
        std::swap(recipes[last], recipes[Random::Range(0, last + 1)]);
    return recipes;
}

} // namespace

class DimensionGachaPremiumHeroScrollViewItem : public Component {
public:
    Link<Image> background;
    Link<UnitDetailSkeletonHelper> spineHelper;
    Link<BCTMPro> nameText;
    Link<CostRow> costs;
    Link<Button> itemSelect;
    FIELDS_OF(Component, background, spineHelper, nameText, costs, itemSelect)

    Recipe brInfo;

    void Init(Recipe recipe)
    {
        // The recipe is moved from here, so the lines below have to read brInfo. The row keeps it
        // because the press handler set in the tab's Start publishes it later.
        brInfo = std::move(recipe);
        Portray(*brInfo, background, spineHelper, nameText);
        costs->Show({brInfo->GetCost1(), brInfo->GetCost2()});
    }
};
COMPONENT(DimensionGachaPremiumHeroScrollViewItem)

class DimensionGachaPremiumHeroScrollView : public RowScrollView<DimensionGachaPremiumHeroScrollViewItem, Recipe> {};
COMPONENT(DimensionGachaPremiumHeroScrollView)

COMPONENT(DimensionGachaTabPremiumHeroUI)

void DimensionGachaTabPremiumHeroUI::Start()
{
    selectSummonUnit.NotNone().Subscribe(this, [this](const Recipe& recipe) { ShowHero(*recipe); });
    AimedPresses(*summonBtn).Subscribe(this, [this] { Summon(); });
    // One number for both stocks, 0 until a hero is picked. Watching it redraws the costs when the
    // player's holdings change while the page is open.
    const auto held = [this] {
        const auto recipe = selectSummonUnit.Value();
        return recipe ? BMUserInfo::GetResourceValue(*recipe->GetCost1()) + BMUserInfo::GetResourceValue(*recipe->GetCost2()) : 0;
    };
    Watch(held).Subscribe(this, [this] { ShowTerms(); });

    scrollView->SetItemList(Shuffled(BMUnit::GetPremiumUnitList()));
    // The rows are walked after SetItemList has filled the view. The handler reads brInfo at the
    // time of the press.
    for (const auto& row : scrollView->item) {
        row->itemSelect->OnPress().Subscribe(this, [this, row] {
            sceneState.Set(ESTATE::SELECT);
            // Notifies even if the same hero is picked again, so the page is filled anew on a
            // repeated visit.
            selectSummonUnit.SetAndNotify(row->brInfo);
        });
    }
    sceneState.Subscribe(this, [this](ESTATE state) {
        scrollView->Object()->Show(state == ESTATE::LIST);
        selectObj->Show(state == ESTATE::SELECT);
    });
}

void DimensionGachaTabPremiumHeroUI::HandleBackButton()
{
    // Going back to the list changes the state alone; selectSummonUnit keeps the last pick.
    if (sceneState.Value() == ESTATE::SELECT)
        sceneState.Set(ESTATE::LIST);
    else
        BMScene::PreScene();
}

void DimensionGachaTabPremiumHeroUI::ShowHero(const PremiumUnitCreateInfo& recipe)
{
    Portray(recipe, webtoonImage, spineHelper, nameText);
    if (const auto hero = BMUnit::GetUnitInfo(recipe.ResultUnitID)) {
        for (const auto& label : {nameEng1Text, nameEng2Text})
            label->SetStringID(hero->EngNameID);
        // In some languages the two names are one.
        nameText->Object()->Show(ToUpper(BMString::GetString(hero->NameID)) != ToUpper(BMString::GetString(hero->EngNameID)));
    }
    // Needed besides the watch in Start: two heroes may cost the same resources, and then the
    // watched sum stays the same although the pick has changed.
    ShowTerms();
}

void DimensionGachaTabPremiumHeroUI::ShowTerms()
{
    if (const auto recipe = selectSummonUnit.Value()) {
        const auto notice = BMUserInfo::NoticeOfOwnedHero(recipe->ResultUnitID);
        // A notice about a hero the player owns takes the place of the general terms.
        hint->SetText(notice.empty() ? BMString::GetString("summon.premium.terms"_text) : notice);
        material1->Init(recipe->GetCost1());
        material2->Init(recipe->GetCost2());
    }
}

void DimensionGachaTabPremiumHeroUI::Summon()
{
    const auto recipe = selectSummonUnit.Value();
    // Each check covers another stretch of a running summon: the effect, the waits in Create, and
    // the request that is still open. Without them a second press could pay twice.
    if (!recipe || summonParticle->IsPlaying() || creating.IsRunning() || request.IsBusy())
        return;
    // The first cost that falls short ends the attempt, before the effect starts and before
    // anything is sent.
    for (const auto& cost : {recipe->GetCost1(), recipe->GetCost2()})
        if (!BMPopupBox::HasOrOffer(*cost, BMError::Error_PremiumHeroSummonNotEnoughResource))
            return;
    // The hero's ID is handed over now, so a later pick doesn't change what this run makes.
    creating = Run(Create(recipe->ResultUnitID));
}

Sequence DimensionGachaTabPremiumHeroUI::Create(std::int32_t heroID)
{
    summonParticle->Play();
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_gacha");
    // An effect of 2 seconds gives a wait of 1.4, so the reply may arrive while the rest still
    // plays.
    co_await Seconds(SendingShare * summonParticle->Duration());
    co_await Until([] { return !BMScene::isMoveScene(); }); // who leaves before makes none

    request.Send(
        this, [&] { GameServer::CreatePremiumUnitReq(heroID); }, GameServer::OnCreatePremiumUnitAck(),
        [this] { summonParticle->Stop(); });
}

// The same as a screen of its own.
class DimensionGachaPremiumHeroSummonSceneInit : public BaseScene {
public:
    Link<Button> backSceneBtn;
    Link<DimensionGachaTabPremiumHeroUI> heroes;
    FIELDS_OF(BaseScene, backSceneBtn, heroes)

protected:
    void Start() override
    {
        SetBackPressKey();
        backSceneBtn->OnPress().Subscribe(this, [this] { GoBack(); });
    }

    // The tab decides what back means: an open page closes first, and the screen is left from the
    // list.
    void GoBack() override { heroes->HandleBackButton(); }
};
COMPONENT(DimensionGachaPremiumHeroSummonSceneInit)
