/*
 * Tests the skill and skin screens of a hero, both of which play skills in a small preview. The
 * fixture picks the hero in the player's state, enters by the detail screen and then switches to
 * the wanted tab; Play and AwaitTheSkill form a pair around a running skill. Upgrades, purchases
 * and changes of skin are checked on screen, in the requests sent and against the server's
 * account. Delayed replies and hasty taps make sure that an answer or a preview arriving late does
 * no harm.
 */
#include "battle/preview/dungeon_search_unit.h"
#include "battle/preview/skill_preview.h"
#include "battle/units/base_play_unit.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "engine/draw/sprite.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"
#include "support/running_events.h"
#include "widgets/cells/resource_reward.h"

#include <gmock/gmock.h>

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr std::int32_t Aldric = 1;
constexpr std::int32_t OwnedSkin = 70001;

class HeroSkills : public GameTest {
protected:
    void Open(SceneType scene)
    {
        Go(SceneType::EMenu);
        // The detail screen shows whichever hero is selected here, so this has to come before it
        // opens.
        BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(Aldric)->UID;
        Go(SceneType::EUnitDetail);
        Press(scene == SceneType::EUnitDetailSkin ? "SkinTabBtn" : "SkillBtn");
        // A failed ASSERT in a helper ends the helper only; the test that called it runs on.
        ASSERT_EQ(BMScene::CurrentScene(), scene);
        // Drops what the opening itself requested, so tests see only their own requests.
        TakeRequests();
    }

    static Link<SkillPreview> Preview() { return Scene::Root().GetBelow<SkillPreview>(); }

    // Ends while the skill is being played.
    void Play(std::string_view button)
    {
        ASSERT_TRUE(SimulatedInput::TapNamed(button));
        Pass(0.1);
        ASSERT_TRUE(Preview()->Playing().Value());
    }

    void AwaitTheSkill()
    {
        // Ends when the preview reports that it is idle, then leaves a little more time before the
        // next press.
        ASSERT_TRUE(PassUntil([] { return !Preview()->Playing().Value(); }));
        Pass(0.4);
    }
};

TEST_F(HeroSkills, ASkillIsRaisedOnceToTheTopOfItsLadder)
{
    Arrange([] {
        const auto hero = BMUserInfo::GetUnitInfoFromID(Aldric);
        // With the tree's first node in use, one raise of this skill is allowed, and that raise
        // reaches the top.
        hero->vecAwakenInfo.push_back(Ref<BRAwakenInfo>::Of({hero->UID, /*the tree's first node*/ 1, /*in use*/ 1}));
    });
    Open(SceneType::EUnitSkillDetail);
    Press("skill1/LevelUp");
    servers.DelayReplies(1);
    for (int press = 0; press < 2; ++press) {
        // The result is ignored on purpose: the second tap comes while the reply is held back and
        // may find the button closed. What counts is the single request below.
        SimulatedInput::TapNamed("enhanceBtn");
        Pass(0.35);
    }
    Pass(1.5);
    EXPECT_THAT(TakeRequests(), ElementsAre("UnitAwakenReq"));
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("skills.highest"_text)));

    PressBack();
    EXPECT_THAT(ShownTexts(), Contains("Lv. 2"));
    // With the ladder at its top, the mark of a possible raise must be gone as well.
    EXPECT_FALSE(SimulatedInput::TapNamed("skill1/LevelUp/Learnable"));
    ExpectStoreMatchesAccount();
}

TEST_F(HeroSkills, PiecesAreSoldOnlyForAStepThatIsOpen)
{
    Arrange([] {
        const auto hero = BMUserInfo::GetUnitInfoFromID(Aldric);
        hero->vecAwakenInfo.push_back(Ref<BRAwakenInfo>::Of({hero->UID, /*the tree's first node*/ 1, /*in use*/ 1}));
        // The step itself is open and only the pieces are missing, so the popup offers to get them
        // instead of the raise.
        Server::Holding(ResourceType::UnitPieces, Aldric)->Value1 = 0;
    });
    Open(SceneType::EUnitSkillDetail);
    Press("skill1/LevelUp");
    EXPECT_FALSE(SimulatedInput::TapNamed("enhanceBtn"));
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("skills.getPieces"_text)));
    PressBack();

    // Here it is the step that is closed. The cost is still shown, but pieces that couldn't be
    // used yet are not offered for sale.
    Press("skill3/LevelUp");
    EXPECT_TRUE(Named("costParent")->GetBelow<ResourceReward>(SceneObject::Search::ShownOnly));
    EXPECT_FALSE(IsShown("buyBtn"));
    Press("enhanceBtn");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetErrorString(ToInt(BMError::Error_CheckAwakenNotConditionClear))));
    // The client explains the unmet condition itself, with the same text as the server's error,
    // and sends nothing.
    EXPECT_THAT(TakeRequests(), IsEmpty());
    PressBack();
    Press("treeBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::UnitDetailSkillTree);
}

TEST_F(HeroSkills, EveryHeroPlaysEachChainSkillToItsEnd)
{
    Open(SceneType::EUnitSkillDetail);
    for (const auto& hero : BMUserInfo::GetUnitList()) {
        // Adds the hero's ID to any failure in the loop, which would otherwise not tell whose
        // skill it was.
        SCOPED_TRACE(hero->ID);
        Preview()->SetHero(BRUnitInfoAndItem::CreateUnitInfo(hero));
        Pass(0.5);
        for (const auto* row : {"skill1", "skill2", "skill3"}) {
            Play(row);
            AwaitTheSkill();
        }
    }
}

TEST_F(HeroSkills, APreviewHoldsTheBackKeyAndSurvivesBeingLeft)
{
    for (const auto& [scene, button] :
         {std::pair(SceneType::EUnitSkillDetail, "skill3"), {SceneType::EUnitDetailSkin, "skill3Btn"}}) {
        Open(scene);
        Play(button);
        // During a skill the back key is held and the scene stays; once the skill has ended, the
        // same key leads back.
        PressBack();
        EXPECT_EQ(BMScene::CurrentScene(), scene);
        AwaitTheSkill();
        PressBack();
        EXPECT_EQ(BMScene::CurrentScene(), SceneType::EUnitDetail);

        Open(scene);
        Play(button);
        // Changes the scene in the middle of a skill, which the back key doesn't allow. The
        // preview must go with its scene.
        Go(SceneType::EMenu);
        EXPECT_FALSE(Preview());
    }
}

TEST_F(HeroSkills, ASkinIsWornAndTakenOff)
{
    Open(SceneType::EUnitDetailSkin);
    Press("Look2");
    // Look2 isn't owned yet, so it can be looked at but not worn.
    EXPECT_FALSE(SimulatedInput::TapNamed("equipBtn"));

    Press("Look1");
    Press("equipBtn");
    EXPECT_EQ(BMUserInfo::GetSelectUnitInfo()->GetSkinItemID(), OwnedSkin);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("skins.worn"_text)));
    ExpectStoreMatchesAccount();
    PressBack();
    // The hero's detail screen has to take up the skin too, here in its background picture.
    EXPECT_EQ(Named("ImgUnitDetailBack")->Get<Image>()->GetSprite()->name, "profile_02_101");

    Open(SceneType::EUnitDetailSkin);
    EXPECT_THAT(ShownTexts(), Contains("Marshal Aldric"));
    // Look0 is the hero's own look, so wearing it means wearing no skin, which is stored as -1.
    Press("Look0");
    Press("equipBtn");
    EXPECT_EQ(BMUserInfo::GetSelectUnitInfo()->GetSkinItemID(), -1);
    ExpectStoreMatchesAccount();
}

TEST_F(HeroSkills, AMissingSkinIsBoughtAndWornOnTheSpot)
{
    Open(SceneType::EUnitDetailSkin);
    Press("Look2");
    Press("Next/buyBtn");
    Press("Buttons/BuyBtn");
    // Clears the popups left by the purchase, since the equip button lies beneath them.
    BMPopupBox::CloseAllPopupBox();
    Settle();
    Press("equipBtn");
    EXPECT_EQ(BMUserInfo::GetSelectUnitInfo()->GetSkinIndex(), 2);
    ExpectStoreMatchesAccount();
}

TEST_F(HeroSkills, AnEventHidesOneSkinAndBarsTheSaleOfAnother)
{
    Open(SceneType::EUnitDetailSkin);
    RunEvent(8016, "70001", "70003");
    // Leaves and enters the tab again, so that its looks are listed with the event running.
    Press("Back");
    Press("SkinTabBtn");
    // One skin is hidden, so the row is shorter by one and its last place no longer exists.
    EXPECT_FALSE(SimulatedInput::TapNamed("Look2"));
    Press("Look1");
    // Whether this tap works is left open. What matters is that the purchase can't be completed at
    // the button after it.
    SimulatedInput::TapNamed("Next/buyBtn");
    Pass(0.5);
    EXPECT_FALSE(SimulatedInput::TapNamed("Buttons/BuyBtn"));
}

TEST_F(HeroSkills, QuickChoicesAndALateReplyLeaveOneHeroAndFourTargets)
{
    Open(SceneType::EUnitDetailSkin);
    // No time passes between the choices, so each one overtakes the last. Look1 comes last and
    // must win.
    for (const auto* look : {"Look2", "Look0", "Look1"})
        SimulatedInput::TapNamed(look);
    Pass(0.5);

    // The reply to the change of skin now arrives while the skill is already playing.
    servers.DelayReplies(0.5);
    SimulatedInput::TapNamed("equipBtn");
    Play("skill3Btn");
    AwaitTheSkill();
    // More than four targets or one hero would be left over from a preview that had been
    // overtaken.
    EXPECT_EQ(Preview()->monsterParent->ChildList().size(), 4);
    EXPECT_EQ(Preview()->unitParent->ChildList().size(), 1);
    EXPECT_EQ(Preview()->unitScript->Unit().unitInfo->GetSkinItemID(), OwnedSkin);

    Play("skill1Btn");
    AwaitTheSkill();
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EUnitDetail);
}

} // namespace
