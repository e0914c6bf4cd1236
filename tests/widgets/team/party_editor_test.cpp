#include "content/assets/asset.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "framework/popups/bm_popup_box.h"
#include "support/game_test.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"
#include "widgets/team/multi_team_select_info_dependency.h"
#include "widgets/team/team_view_unit_mini_profile.h"

using testing::ElementsAre;

// Two teams of two, the first filled from the story's party. One hero may be barred.
class TwoTeamsScreen : public MultiTeamSelectInfoDependency {
public:
    FIELDS_OF(MultiTeamSelectInfoDependency)

    std::int64_t barredUID = NoHeroUID;

protected:
    void Created() override
    {
        FillDungeonPartyInfo(BMUserInfo::GetDungeonPartyInfo(), PartyType::TagArenaAttack1, PositionsOf(0).first(2));
        FillDungeonPartyInfo({}, PartyType::TagArenaAttack2, PositionsOf(0).first(2));
    }

    void Start() override
    {
        InitSetting();
        InitHeroList(ContentsType::TagArenaAttack);
    }

    BMError CheckJoin(const BRUnitInfo& hero) const override
    {
        return hero.UID == barredUID ? BMError::Error_OrdealNotGroupUnit : BMError::None;
    }
};
COMPONENT(TwoTeamsScreen)

namespace {

class PartyEditorTest : public GameTest {
protected:
    PartyEditorTest()
    {
        BMAsset::LoadAssetBundleAsObservable("common", DownloadPriorityType::IMMEDIATE);
        screen = Build(R"({"template": "common:TeamScreen", "TwoTeamsScreen": {}, "/Field": {
            "+First": {"template": "common:MultiTeamSelectUnitProfile", "MultiTeamSelectUnitProfile": {"position": "EFront_1"}},
            "+Absent": {"template": "common:MultiTeamSelectUnitProfile", "MultiTeamSelectUnitProfile": {"teamIndex": 1}}}})")
                     ->Get<TwoTeamsScreen>();
        Settle();
    }

    std::vector<std::int64_t> Uids() const
    {
        std::vector<std::int64_t> uids;
        for (const auto& slot : screen->Slots())
            uids.push_back(slot->UnitUID);
        return uids;
    }

    void ExpectRefused(const std::function<void()>& edit)
    {
        const auto before = Uids();
        edit();
        Settle();
        EXPECT_EQ(Uids(), before);
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
        BMPopupBox::CloseAllPopupBox();
        Settle();
    }

    Link<TwoTeamsScreen> screen;
    const std::int64_t spare = BMUserInfo::GetUnitList().back()->UID;
};

} // namespace

TEST_F(PartyEditorTest, AHeroStandsOnceInAllTeamsAndLeavingChoosesItsTeam)
{
    const auto old = Uids();
    EXPECT_FALSE(screen->Object()->FindBelow("Absent")->IsShown());
    screen->ClickTeamchange(spare);
    EXPECT_EQ(Uids(), old) << "no team is chosen";

    screen->selectChangeTeamIndex.Set(1);
    screen->ClickTeamchange(spare);
    EXPECT_THAT(Uids(), ElementsAre(old[0], old[1], spare, -1));
    EXPECT_EQ(screen->Slots()[2]->SlotType, ToInt(PartyType::TagArenaAttack2));

    const auto twin = BMUserInfo::GetUnitInfo(old[0]).Clone();
    twin->UID = 987654;
    BMUserInfo::AddUnit(twin);
    ExpectRefused([&] { screen->ClickTeamchange(twin->UID); });

    screen->Slots()[0]->SkillOnOff = 3;
    Press("First");
    EXPECT_THAT(Uids(), ElementsAre(-1, old[1], spare, -1));
    EXPECT_EQ(screen->Slots()[0]->SkillOnOff, 0);
    EXPECT_EQ(screen->selectChangeTeamIndex.Value(), 0);
}

TEST_F(PartyEditorTest, TapAndDropMeetTheSameTests)
{
    screen->selectChangeTeamIndex.Set(1);
    const auto old = Uids();
    screen->barredUID = spare;
    ExpectRefused([&] { screen->ClickTeamchange(spare); });
    ExpectRefused([&] { screen->ReplaceUnit(old[0], spare); });

    screen->barredUID = old[1];
    screen->AddFixedUnit(BMUserInfo::GetUnitInfo(old[0])->ID);
    ExpectRefused([&] { screen->ClickTeamchange(old[0]); });
    ExpectRefused([&] { screen->ReplaceUnit(old[0], spare); });

    screen->change = false;
    screen->ClickTeamchange(old[1]);
    EXPECT_EQ(Uids(), old);
    screen->change = true;
    screen->ClickTeamchange(old[1]);
    EXPECT_EQ(Uids()[1], -1) << "a barred hero may still leave";
}

TEST_F(PartyEditorTest, AnAttackPartyThatWasNeverStoredIsViewedAsTheDefenders)
{
    BMUserInfo::AddParty(Ref<BRPartyInfo>::Of({ToInt(PartyType::ArenaDefense), 10, spare}), /*update=*/false);
    const auto view = Build(R"({"template": "common:unit_profile",
        "TeamViewUnitMiniProfile": {"partyType": "ArenaAttack", "profile": "."}})")
                          ->Get<TeamViewUnitMiniProfile>();
    Frames(2);
    EXPECT_EQ(view->unitInfo->UID, spare);

    BMUserInfo::AddParty(Ref<BRPartyInfo>::Of({ToInt(PartyType::ArenaAttack), 10, Uids()[0]}), /*update=*/true);
    EXPECT_EQ(view->unitInfo->UID, Uids()[0]);
}

TEST_F(PartyEditorTest, TallCardsAreReusedAndGreyForHeroesThatAreNotOwned)
{
    const auto list = Build(R"({"template": "Grid", "UnitLongProfileScrollView": {}, "+Obj": "common:UnitProfileLong"})")
                          ->Get<UnitLongProfileScrollView>();
    const auto owned = BMUserInfo::GetUnitInfo(spare);
    const auto stranger = owned.Clone();
    stranger->UID = NoHeroUID;
    list->SetItemList({owned, stranger});
    const auto card = list->GetUnit(spare);
    list->SetItemList({stranger, owned});
    list->SetGrayScaleNoneUID();
    Pass(0.3);

    EXPECT_EQ(list->item[1], card);
    EXPECT_NE(list->item[0]->profile->GetMaterial(), card->profile->GetMaterial());
    EXPECT_EQ(card->canvasGroup->Alpha(), 1);
}
