/*
 * Checks the cards for heroes and scene cards, one by one and in their scroll views, and the
 * animated figure of a hero. The tests change the sample player's records, fill a list or a card
 * from them, and read back sprites, texts, colours and marks. Much of it is about reuse: cards are
 * filled again with other records, so what belongs to the old one must go, while marks set on the
 * list must last through fillings. Records are shared by reference, so a change made through Owned
 * reaches the player's own hero.
 */
#include "base/colors.h"
#include "base/records/heroes/br_awaken_stat.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "engine/ui/graphics/texture_image.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/scene_cards.h"
#include "net/session/reply_publisher.h"
#include "support/cell_test.h"
#include "widgets/cells/scene_card_scroll_view.h"
#include "widgets/heroes/unit_awaken_slot_helper.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/heroes/unit_grade_ui.h"
#include "widgets/heroes/unit_profile_scroll_view.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The sample player's hero of that table id.
Ref<BRUnitInfo> Owned(std::int32_t id)
{
    // The sample heroes have their table id plus 100 as UID. Bare numbers such as 102 in the tests
    // below therefore mean Owned(2).
    return BMUserInfo::GetUnitInfo(100 + id);
}

bool IsGrey(Link<Graphic> graphic)
{
    // Compares with the one shared grey material, so a graphic with some other material does not
    // count as grey.
    return graphic->GetMaterial() == BRLocalData::grayScale();
}

class HeroCards : public CellTest {
protected:
    // Card is the inactive pattern that the list copies for its entries, and `ani` is the entrance
    // that new copies play.
    Link<UnitProfileScrollView> list = Place<UnitProfileScrollView>(R"({"template": "Grid",
        "UnitProfileScrollView": {"obj": "Card", "ani": "SCALE_OUT_BACK"},
        "+Card": {"template": "common:unit_profile", "active": false}})");
};

TEST_F(HeroCards, ShowAHeroThenNobodyThenAnother)
{
    Owned(1)->Grade = 3;
    Owned(1)->currentRareness = 2;
    BMUserInfo::SetAwakenStat({Ref<BRAwakenStat>::Of({11, 1})});
    list->SetItemList({Owned(1)});
    const auto card = list->item[0];
    EXPECT_THAT(ShownTexts(), ElementsAre("SS", "Lv. 10"));
    EXPECT_EQ(card->profile->GetSprite()->name, "resource_m_43_1");
    EXPECT_EQ(card->type->GetSprite()->name, "power_icon_m_4");
    // Four images here and one for the next hero: parts of the larger badge that stayed visible
    // after the refill would show up in the second count.
    EXPECT_EQ(card->gradeUI->Object()->GetAllBelow<Image>(SceneObject::Search::ShownOnly).size(), 4u);
    EXPECT_EQ(card->awakenSlotInfo->statIcon->GetColor(), BromExtentions::yellow_br);

    card->SetParty(true);
    // Filling with null clears the texts but leaves the party mark, which was set on the card and
    // not taken from the hero.
    card->Init(nullptr);
    EXPECT_THAT(ShownTexts(), IsEmpty());
    EXPECT_TRUE(card->GetParty());

    card->Init(Owned(2));
    EXPECT_THAT(ShownTexts(), ElementsAre("A", "Lv. 9"));
    EXPECT_EQ(card->gradeUI->Object()->GetAllBelow<Image>(SceneObject::Search::ShownOnly).size(), 1u);

    // Filling by item id shows a grade without a level and leaves `info` at the hero from before,
    // so `info` does not always name what the card draws.
    card->InitItemID(42);
    EXPECT_THAT(ShownTexts(), ElementsAre("SS"));
    EXPECT_EQ(card->info, Owned(2));
}

TEST_F(HeroCards, MarkTheWeakenedRoleOnlyInAlienDungeons)
{
    // The weakened role is read from hero 1, so the table row is sure to hit the card under test.
    const auto role = ToInt(BMUnit::GetUnitRoleType(1));
    SetTable(DungeonTables, "AlienDungeonDebuffInfo", fmt::format(R"([{{"DungeonID": 35002, "debuffClass": {}}}])", role));
    BMUserInfo::State().SelectDungeon = 35002;
    list->SetItemList({Owned(1)});
    // The dungeon number alone is not enough: the mark stays off until the selected contents and
    // the scene's argument also say alien dungeon.
    EXPECT_FALSE(list->item[0]->debuffUnitIcon->IsOn());

    BMUserInfo::State().SelectContents = ContentsType::AlienNomalDungeon;
    BMScene::SetCurrentArg(Ref<SAStage>::Make(SceneType::EAlienDungeonTeamSetting, ContentsType::AlienNomalDungeon, 35002));
    list->SetItemList({Owned(1)});
    EXPECT_TRUE(list->item[0]->debuffUnitIcon->IsOn());
}

TEST_F(HeroCards, AreReusedForTheSameRecordAndTakeTheListsMarks)
{
    list->SetItemList({Owned(1), Owned(2)});
    const auto before = list->item;
    list->SetParty({102});
    // 103 is not in the list yet. The marks are kept by UID and reach its card when the next
    // filling makes one.
    list->SetBlock({101, 103});
    // Long enough for the entrance of the first cards to end, which the scales below rely on.
    Pass(0.4);

    // The clone has the same UID but is another record, so hero 2 gets a new card and its old one
    // is destroyed. Hero 1 is the same record and keeps its card, which moves from place 0 to
    // place 1.
    list->SetItemList({Owned(2).Clone(), Owned(1), Owned(3)});
    EXPECT_FALSE(before[1]);
    EXPECT_EQ(list->item[1], before[0]);
    for (const auto& card : list->item)
        trace(fmt::format("{}:{:d}{:d}x{}", card->info->ID, card->GetParty(), IsGrey(card->profile),
                          card->Object()->transform.LocalScale().x));
    // Read as id, party, grey and scale. Hero 2 is in the party and not blocked, 1 and 3 are
    // blocked. The new cards stand at scale 2, where their entrance begins, while the reused one
    // has finished and rests at 1.
    EXPECT_EQ(trace.Take(), "2:10x2 1:01x1 3:01x2");

    // Lifts the grey of the blocked heroes. Card 103 is grey below for another reason, the request
    // mark, which also makes it unusable and adds the text "Away".
    list->SetGrayScaleNoneUID();
    list->SetUseRequest(103);
    EXPECT_FALSE(IsGrey(list->item[1]->profile));
    EXPECT_TRUE(IsGrey(list->item[2]->profile));
    EXPECT_FALSE(list->item[2]->Object()->Get<Button>()->IsUsable());
    EXPECT_EQ(std::ranges::count(ShownTexts(), "Away"), 1);
}

using HeroFigure = CellTest;

TEST_F(HeroFigure, ShowsOnlyTheFigureRequestedLast)
{
    using enum UnitDetailSkeletonHelper::Animation;
    const auto helper = Place<UnitDetailSkeletonHelper>(R"({"UnitDetailSkeletonHelper": {"detailID": 3, "autoCreate": true}})");
    // Looks the figure up again on each call, because the helper replaces it when another unit is
    // requested.
    const auto figure = [&] { return helper->detailImage->Get<SkeletonGraphic>(); };
    EXPECT_EQ(helper->currentDetailID, 3);

    helper->SetUnitAnimation(1, S_Smile, true, 1);
    // Sent right after a valid request. The helper still has detail 101 and a single child
    // afterwards, so the unknown unit adds nothing and the first figure, detail 3, is gone.
    helper->SetUnitAnimation(9999, Wait, false);
    EXPECT_EQ(helper->currentDetailID, 101);
    EXPECT_EQ(helper->Object()->Children().size(), 1u);
    EXPECT_EQ(figure()->GetColor().r, 0);

    helper->SetAnimation(S_Dark, false);
    // Only the first request named S_Smile, so neither unit 9999 nor S_Dark has taken its place.
    EXPECT_EQ(figure()->CurrentAnimation(), "S_Smile");
    helper->SetUnitTouchAnimation(3, false, 2);
    // Waits past the touch animation, after which the figure falls back to its idle one.
    Pass(3);
    EXPECT_EQ(figure()->CurrentAnimation(), "BasicWait");

    Owned(2)->Grade = 4;
    helper->SetUnitAnimation(*Owned(2), false);
    EXPECT_EQ(figure()->CurrentAnimation(), "Wait");
}

class SceneCards : public CellTest {
protected:
    Link<SceneCardScrollView> list = Place<SceneCardScrollView>(R"({"template": "Grid", "SceneCardScrollView": {"obj": "Card"},
        "+Card": "common:SceneCardProfilePF"})");

    // Copies the fields into a new record on each call, so two cards with equal fields are still
    // separate records.
    static Ref<BRSceneCard> Card(const BRSceneCard& card) { return Ref<BRSceneCard>::Make(card); }
};

TEST_F(SceneCards, FollowTheirRecordInPictureWearerAndLock)
{
    list->SetItemList({Card({.UID = 1, .ID = 50001, .EquipUnitUID = 101})});
    const auto card = list->item[0];
    card->SetVisibleEquipedHero(true);
    EXPECT_EQ(card->normalCardImage->GetSprite()->name, "scenecard_1");
    EXPECT_EQ(card->equipedUnitProfile->info, Owned(1));

    // Replaces the stored record by one with the same UID that is locked. The acknowledgement
    // carries just the UID, so the card has to find the new record in the store, which is why this
    // comes first.
    BMUserInfo::AddSceneCard(Card({.UID = 1, .ID = 50001, .EquipUnitUID = 101, .LockEnable = 1}));
    Frames();
    ReplyPublisher::Publish(GameServer::OnSceneCardChangeLockAck, 1);
    EXPECT_TRUE(card->lockObj->IsOn());
    EXPECT_TRUE(card->equipedUnitProfile->IsShown());

    // The same card in gold, which nobody wears.
    card->Init(Card({.UID = 2, .ID = 50001, .CardType = 1}), true);
    EXPECT_TRUE(card->cardImage->IsShown());
    EXPECT_FALSE(card->normalCardImage->IsShown());
    EXPECT_FALSE(card->equipedUnitProfile->IsShown());
}

TEST_F(SceneCards, KeepSelectionAndGuideThroughFillingsAndGreyWhatAHeroCannotWear)
{
    const std::vector cards{Card({.UID = 1, .ID = 50001}), Card({.UID = 2, .ID = 50001, .EquipUnitUID = 102}),
                            Card({.UID = 3, .ID = 50005})};
    const auto marks = [this] {
        for (const auto& card : list->item)
            trace(fmt::format("{}{}{}{}", card->info->UID, card->selectUI && card->selectUI->IsOn() ? "s" : "",
                              card->skillUpUI && card->skillUpUI->IsOn() ? "u" : "", IsGrey(card->normalCardImage) ? "g" : ""));
        return trace.Take();
    };
    // Selection and guide are set while card 2 is missing, so the second filling must carry them
    // over and also mark the newcomer.
    list->SetItemList({cards[0], cards[2]});
    list->SetSelectItem(cards[2]);
    list->ShowSkillUpGuide(cards[0]);
    list->SetItemList(cards);
    list->SetGrayScaleItem(*Owned(1));
    // s is selected, u is guided and g is grey. The guide follows the card ID, so cards 1 and 2,
    // both 50001, have it. They differ in their wearer, so card 2 is grey because hero 2 wears it.
    // Card 3 is worn by nobody and is grey because of what it is.
    EXPECT_EQ(marks(), "1u 2ug 3sg");

    // At grade 3, hero 2 may wear card 3, and card 2 is already his own, so no grey remains.
    Owned(2)->Grade = 3;
    list->SetGrayScaleItem(*Owned(2));
    // No card in the list has UID 9, so selecting it leaves nothing selected.
    list->SetSelectItem(Card({.UID = 9}));
    list->ShowSkillUpGuide(nullptr);
    EXPECT_EQ(marks(), "1 2 3");
}

} // namespace
