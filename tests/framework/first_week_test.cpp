/*
 * Plays a new account for seven days through the real screens, and checks by calculation that the
 * whole story can be climbed at one visit a day. The first test acts only through presses: each
 * day the player claims rewards, strengthens his team and fights until he has won enough or can't
 * go on, and the helpers return to the hub between these errands. Lessons and popups may open
 * anywhere, so the helpers work them off before they press on. The second test uses no screens; it
 * adds up experience from the content tables alone.
 */
#include "base/records/guild/br_guild_base.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/resource_rows.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/user_rank.h"
#include "data/rules/content_rules_test.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/idle_rewards.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/items/slots.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "support/mode_test.h"
#include "support/pointer_follower.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/heroes/unit_profile_long.h"
#include "widgets/team/party_editor.h"
#include "widgets/team/party_map.h"

using enum SceneType;

namespace {

// An upper limit for each day. A stage that is lost or still closed ends the day's fights earlier.
constexpr std::int32_t StagesADay = 2;
constexpr std::int32_t LastLesson = 16;

// A new player who looks for the next sensible press, and has nothing but what the game gives him.
class FirstWeek : public ModeTest {
protected:
    FirstWeek() : ModeTest(std::nullopt)
    {
        servers.PlayTutorials();
        SignIn(PlayerKind::New);
        Build(R"({"template": "common:TutorialManager"})");
        BMScene::LoadScene(EMenu);
    }

    static std::vector<Ref<BRUnitInfo>> Team() { return BMUserInfo::GetPartyUnitInfo(ContentsType::Dungeon); }
    static bool HasNoTier(const Ref<BRUnitInfo>& hero) { return hero->Tier == 0; }
    static bool HasPopup() { return BMPopupBox::GetCountActivePopupbox() > 0; }

    // For buttons that may be absent: it answers false instead of failing, which is also what ends
    // the loops that press one button again and again.
    bool Try(std::string_view name)
    {
        const bool isPressed = SimulatedInput::TapNamed(name);
        if (isPressed)
            Settle();
        return isPressed;
    }

    static void CloseOne()
    {
        // A lesson's pointer goes first. While a lesson plays without pointing at anything,
        // nothing is pressed, since Escape is meant for popups only.
        if (!PointerFollower::Follow() && !BMTutorial::IsPlaying())
            SimulatedInput::PressKey(Key::Escape);
    }

    void ClosePopups()
    {
        // The condition does the work itself: as long as a popup is open, each check closes one
        // and answers false.
        PlayUntil([] { return !HasPopup() || (CloseOne(), false); });
        Settle();
    }

    // Plays the lessons that open on the way.
    void ToHub()
    {
        // A lesson or popup may open a little after the hub is free, so the hub must stay at rest
        // for six checks in a row. Anything in between starts the count again.
        int framesAtRest = 0;
        PlayUntil([&] {
            if (PointerFollower::IsFreeInHub() && !HasPopup())
                return ++framesAtRest > 5;
            framesAtRest = 0;
            // Nothing is pressed while a scene is changing.
            if (BMScene::isMoveScene())
                return false;
            if (BMScene::CurrentScene() == EPvPDefenseTemSetting && !HasPopup())
                SaveDefence();
            else
                CloseOne();
            return false;
        });
    }

    void Enter(std::string_view door)
    {
        ToHub();
        Press(door);
        // On the way in a guide may speak several times, and each speech needs a touch.
        while (Try("Touch")) // a guide speaks
            ;
    }

    // Heroes who stand nowhere take the free places.
    void FillTeam()
    {
        const auto editor = Scene::Root().GetBelow<PartyEditor>();
        const auto isFree = [](const auto& slot) { return slot->UnitUID == NoHeroUID; };
        // The slots are looked at again for each card, because every tap may fill one. Once none
        // is free, the remaining cards are passed over.
        for (const auto& card : Scene::Root().FindBelow("MiniProfileScrollView")->GetAllBelow<UnitProfile>())
            if (card->info && !card->GetParty() && std::ranges::any_of(editor->Slots(), isFree)) {
                SimulatedInput::Tap(card->Object());
                ClosePopups();
            }
    }

    // Whoever has no such team can't leave its screen.
    void SaveDefence()
    {
        FillTeam();
        Press("FixTeamBtn");
    }

    void Claim()
    {
        Enter("PostBtn");
        Try("AllReceiveBtn");
        Enter("MissionUI");
        // Each reward may bring confirmations, under either of two names. They are closed before
        // the next reward is tried.
        while (Try("ReceiveBtn"))
            while (Try("Confirm") || Try("ConfirmBtn"))
                ;
    }

    // Levels and tiers until something lacks, and the best that the bag holds.
    void GrowTeam()
    {
        Enter("HeroButton");
        for (const auto& member : Team()) {
            // The cards are fetched anew for each member, after the return from the previous one's
            // page. Each team member must have a shown card here, because the result of the search
            // is used directly; a card without a hero counts as -1 and matches nobody.
            const auto cards = Scene::Root().GetAllBelow<UnitProfileLong>(SceneObject::Search::ShownOnly);
            SimulatedInput::Tap((*std::ranges::find(cards, member->UID, [](const auto& card) {
                                    return card->unitInfo ? card->unitInfo->UID : -1;
                                }))->Object());
            Settle();
            const auto press = [&] {
                // The hero is looked up at each press: as soon as his level is at its maximum, the
                // next press raises the tier, and then levels follow again.
                return Try(BMUnit::CheckMaxLevelUnit(*BMUserInfo::GetUnitInfo(member->UID)) ? "TireUpBtn" : "LevelUpBtn");
            };
            // Ends when the button can't be pressed or a popup opens, for instance because
            // something is lacking.
            while (press() && !HasPopup())
                ;
            ClosePopups();
            Press("RelicTabBtn");
            Press("AutoBtn");
            ClosePopups();
            PressBack();
        }
    }

    // Answers whether the next stage was won.
    bool FightNextStage()
    {
        Enter("DungeonButton");
        Try("Season1Btn"); // the second part of the story begins
        if (Try("BtnAutoPlayReward"))
            ClosePopups();
        if (!Try("SelectDungeonBtn")) // his rank is still too low for it
            return false;
        FillTeam();
        Try("AutoOff");
        // Noted before the fight, so that the answer is about this stage even if the selection
        // moves on afterwards.
        const std::int32_t stage = BMUserInfo::State().SelectDungeon;
        Press("GameStartBtn");
        // Lessons may also point at something during the battle, so the pointer is followed until
        // the result is shown.
        PlayUntil([] { return IsOpen("PopupboxDungeonResult"_popup) || (PointerFollower::Follow(), false); });
        return BMContents::CheckDungeonClear(stage);
    }

    void FoundGuild()
    {
        Enter("GuildButton");
        Press("CreateGuildToggle");
        Scene::Root().FindBelow("GuildNameInputField")->Get<InputField>()->SetText("FirstWeek");
        Press("CreateBtn");
        Pass(0.6);
        ClosePopups();
    }

    void FightInTheArena()
    {
        Enter("ArenaBtn");
        Press("Doors/arenaBtn");
        ClosePopups();
        Press("Card4/opponentObj/matchBtn");
        Press("btnStart");
        PlayToControl();
        Press("autoBtn");
        PlayToResult();
    }
};

TEST_F(FirstWeek, EveryDayLeadsOnAndEveryDoorOpens)
{
    ToHub();
    std::int32_t daysWithoutVictory = 0;
    // After a failure no further day is played, since it would only repeat the trouble.
    for (int day = 1; day <= 7 && !HasFailure(); ++day) {
        Claim();
        GrowTeam();
        std::int32_t victories = 0;
        while (victories < StagesADay && FightNextStage())
            ++victories;
        // One day without a victory is allowed, as the next day's rewards may help. A second in a
        // row makes the count 2 and fails.
        daysWithoutVictory = victories > 0 ? 0 : daysWithoutVictory + 1;
        EXPECT_LT(daysWithoutVictory, 2) << "on day " << day;
        if (day == 3)
            FoundGuild();
        if (day == 4)
            FightInTheArena();
        ToHub();
        // The day changes only in the hub, with battles and popups behind him.
        Advance(TimeSpan::FromDays(1));
    }

    using Way = std::tuple<const char*, const char*, SceneType>;
    // The button in the hub, the place behind it, and the scene that must open. Enter goes back to
    // the hub first, so the order of the rows does not matter.
    for (const auto& [door, place, scene] : {Way{"WorldButton", "TrainingTowerBtn", ETrainingTowerDungeon},
                                             {"WorldButton", "BossDungeonBtn", EBossDungeonStageSelect},
                                             {"WorldButton", "OrdealBtn", EOrdealDungeonStageSelect},
                                             {"WorldButton", "HeroDungeonBtn", EHeroDungeonChapterSelect},
                                             {"WorldButton", "DimensionGapBtn", EDimentionGapStageSelect},
                                             {"WorldButton", "RoguelikeBtn", EHeartHeaterSelect},
                                             {"WorldButton", "WorldRaidBtn", EWorldRaidMain}}) {
        Enter(door);
        Press(place);
        EXPECT_EQ(BMScene::CurrentScene(), scene);
    }

    EXPECT_TRUE(BMContents::CheckDungeonClear(10)) << "two chapters";
    EXPECT_TRUE(BMUserInfo::CheckClearTutorial(LastLesson));
    EXPECT_TRUE(BMUserInfo::State().GuildMember->IsGuildMaster());
    EXPECT_FALSE(std::ranges::any_of(Team(), HasNoTier));
    ToHub();
    ExpectStoreMatchesAccount();
}

using StoryRanks = ContentRulesTest;

// He spends his keys on the stage that he won last, and lets the idle chest fill until he comes back.
TEST_F(StoryRanks, WhoComesOnceADayFindsANewStageEachTime)
{
    // He is given ten hours of idle rewards a day, counted in steps of the chest.
    constexpr std::int32_t StepsOfTheChest = 10 * 3600 / BMContents::IdleStepSeconds;
    std::vector<Ref<const DungeonData>> stages;
    // The order of the table is taken as the order of the story.
    for (const auto& [id, dungeon] : BMContents::Tables().dungeonInfo)
        if (dungeon->ModeType() == ContentsType::Dungeon)
            stages.push_back(dungeon);

    auto& exp = BMUserInfo::State().Exp;
    // Only experience counts here. isFirst decides which of the stage's fixed rewards are paid.
    const auto win = [&exp](const DungeonData& stage, bool isFirst) {
        for (const auto& reward : stage.FixedReward())
            if (reward->IsPaid(isFirst) && reward->resource_type1 == ToInt(ResourceType::CharEXP))
                exp += reward->val_1;
    };
    std::size_t won = 0;
    for (int day = 1; won < stages.size(); ++day) {
        const std::size_t wonBefore = won;
        // On the first day no stage has been won yet, so the chest has nothing to yield.
        if (won > 0)
            for (const auto& yield : stages[won - 1]->rewardTime())
                if (yield->resource_type1 == ToInt(ResourceType::CharEXP))
                    exp += std::int64_t(yield->val_1) * StepsOfTheChest;
        // The keys are set once a day by the rank he starts with. A rise during the day brings no
        // more.
        std::int32_t keys = BMUserInfo::GetUserRankInfo(exp)->ticketMax;
        while (won < stages.size()) {
            // A new stage needs only the rank and costs no keys here; keys go into repeating the
            // last one until the next opens. With 10 keys and a cost of 6, one repeat leaves 4 and
            // the next would leave -2, which ends the day. The first stage must be open from the
            // start, because there is none before it to repeat.
            if (BMUserInfo::GetUserRank() >= stages[won]->OpenLv())
                win(*stages[won++], true);
            else if ((keys -= stages[won - 1]->UseTickCount) >= 0)
                win(*stages[won - 1], false);
            else
                break;
        }
        // A day without a new stage fails at once, which also keeps the outer loop from running
        // forever. The message may read stages[won], because after a failure there is still a
        // stage left.
        ASSERT_GT(won, wonBefore) << "on day " << day << ", before stage " << stages[won]->dungeon_ID;
    }
}

} // namespace
