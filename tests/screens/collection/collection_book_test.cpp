/*
 * Walks through the collection book as a new player, from the lists of heroes, villains and relics
 * to the detail popups behind their cards. The fixture opens the book scene, and its helpers read
 * the cards from the scroll view or open a unit's detail popup directly. Some checks compare the
 * cards with the player's own unit list, others read the texts on the screen. The popups close
 * before the next step, because the texts are gathered from whatever is shown at that moment.
 */
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_artifact_info.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/abilities.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "support/game_test.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"

using testing::Contains;
using testing::Not;

namespace {

class CollectionBookTest : public GameTest {
protected:
    CollectionBookTest() : GameTest(PlayerKind::New) { Go(SceneType::EWorldCollectionBook); }

    static std::vector<Link<UnitProfileLong>> HeroCards() { return Scene::Root().GetBelow<UnitLongProfileScrollView>()->item; }

    // Works the attack out from the card's own record, so the sort order can be checked without
    // reading any text.
    static double AttackOf(const UnitProfileLong& card)
    {
        return BMUnit::GetTotalAbilityPassiveView(EUnitAbilityType::AP, BRUnitInfoAndItem::CreateUnitInfo(card.unitInfo));
    }

    void ShowDetail(std::int32_t unitID, bool isGrown)
    {
        const auto detail = Ref<PBCollectionUnitDetail>::Make();
        detail->unitID = unitID;
        detail->bMaxUnitInfo = isGrown;
        BMPopupBox::ShowPopupBox(detail);
        Settle();
    }

    // The texts are taken while the popup is open, and it is closed before returning, so the next
    // call starts from the bare book again.
    std::vector<std::string> TextsOfDetail(std::int32_t unitID, bool isGrown)
    {
        ShowDetail(unitID, isGrown);
        const auto texts = ShownTexts();
        PressBack();
        return texts;
    }
};

TEST_F(CollectionBookTest, TheBookGreysWhatWasNeverOwnedAndFiltersIt)
{
    Press("VillianBtn");
    EXPECT_TRUE(IsShown("IntroInfo"));
    Pass(3);
    Press("HeroBtn");
    ASSERT_EQ(HeroCards().size(), 24u);
    // A material on the picture is what greys it, so a card must have one exactly when the player
    // lacks the hero.
    for (const auto& card : HeroCards())
        EXPECT_EQ(bool(card->profile->GetMaterial()), !BMUserInfo::CheckUnitFromID(card->unitInfo->ID)) << card->unitInfo->ID;

    Press("SortFilterBtn");
    Pass(0.5);
    Press("AlreadyHaveToggle");
    Press("SortAtkBtn");
    // This closes the filter popup and must not leave the book, which the scene check below
    // confirms.
    PressBack();
    Pass(0.5);
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EWorldCollectionBook);
    // With the filter on, the list is as long as the player's unit list. The strict comparison
    // after it needs at least two heroes whose attack differs.
    EXPECT_EQ(HeroCards().size(), BMUserInfo::GetUnitList().size());
    EXPECT_GT(AttackOf(*HeroCards().front()), AttackOf(*HeroCards().back()));
    Press("Content/HeroCard");
    EXPECT_TRUE(IsOpen("PopupBoxCollectionUnitDetail"_popup));
    PressBack();

    // The filter set on the hero tab still holds here, and a new player owns no villain, so the
    // note takes the place of the cards.
    Press("VillainToggle");
    EXPECT_TRUE(IsShown("EmptyNote"));
    Press("RelicToggle");
    EXPECT_FALSE(IsShown("SortFilterBtn"));
    Press("Content/SceneCard");
    EXPECT_TRUE(IsOpen("PopupBoxCollectionSceneCardDetail"_popup));
    EXPECT_THAT(ShownTexts(), testing::Contains("Card skill")) << "a grade that the card can't reach has none";
}

TEST_F(CollectionBookTest, AHeroIsShownFullyGrownOrAsThePlayerHasIt)
{
    // Level 7 is set on the player's record alone. The grown view ignores it and shows 55 of 55,
    // the other shows 7 of 10, and hero 59, whom the player lacks, appears at level 1.
    BMUserInfo::GetUnitInfoFromID(1)->Level = 7;
    EXPECT_THAT(TextsOfDetail(1, true), testing::AllOf(Contains("Lv. 55/55"), Contains("Passive")));
    EXPECT_THAT(TextsOfDetail(1, false), testing::AllOf(Contains("Lv. 7/10"), Not(Contains("Passive"))));
    EXPECT_THAT(TextsOfDetail(59, false), Contains("Lv. 1/10"));
}

TEST_F(CollectionBookTest, OnlyHeroesStandBeforeAPictureOfTheirOwn)
{
    constexpr std::int32_t Hero = 1, Villain = 1001;
    for (const std::int32_t unit : {Hero, Villain}) {
        ShowDetail(unit, false);
        EXPECT_EQ(IsShown("ImgUnitDetailBack"), unit == Hero);
        PressBack();
    }
}

TEST_F(CollectionBookTest, OnlyTheButtonOfTheArtifactPopupAnswers)
{
    const auto info = Ref<PBCollectionArtifactInfo>::Make();
    info->artifact = Ref<BRArtifactInfo>::Make();
    info->artifact->ID = 30105;
    info->closeText = 1358;
    int answers = 0;
    // The subscription is tied to this owner, which is declared after the counter and so is
    // destroyed before it.
    Owner listening;
    info->closeSubject.Subscribe(&listening, [&] { ++answers; });

    // The back key comes first because the counter isn't reset: it must still be 0 after that
    // round and 1 after the button, which is what the bool turns into when compared.
    for (const bool byButton : {false, true}) {
        BMPopupBox::ShowPopupBox(info);
        Settle();
        EXPECT_THAT(ShownTexts(), Contains("Buy"));
        byButton ? Press("CloseBtn") : PressBack();
        EXPECT_EQ(answers, byButton);
    }
}

} // namespace
