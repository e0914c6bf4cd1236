/*
 * Tries what happens when something comes between a press and the server's reply, or into a
 * battle. Each case is a viewer's command line: Meetings finds the presses on that screen that ask
 * the servers, tries them with a disturbance, and answers with faults and a replay. The replay is
 * printed with a failure, so the same case can be run by hand. One test plants faults of its own,
 * to show that Meetings finds them.
 */
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/units.h"
#include "engine/core/text.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "net/protocol/game/awakening.h"
#include "net/protocol/game/heroes.h"
#include "support/engine_test.h"
#include "tools/viewer/meetings.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

constexpr std::int32_t HeroAtTierCap = 3;

class MeetingsTest : public EngineTest {
protected:
    MeetingsTest() { Window::SetSize(1280, 720); }

    static CommandLine Parse(const std::string& words) { return CommandLine::Parse(Split(words, ' ')); }

    // Answers the one press on the control that asks the servers. None or several would leave open
    // which one the test means, so both throw, which fails the test with the count in the message.
    static Meetings::Press PressOn(const CommandLine& line, std::string_view control)
    {
        const auto presses = Meetings::On(line, line.name, control);
        if (presses.size() != 1)
            throw std::runtime_error(fmt::format("{} presses on {} of {} ask the servers", presses.size(), control, line.name));
        return presses.front();
    }
};

TEST_F(MeetingsTest, APressAsksOnceAndStaysAlive)
{
    // Words with "--press" first open a question on the screen, and the control is then looked for
    // there: Summon1Btn comes before "/Yes". The first pair is spelled out to give the list its
    // type.
    for (const auto& [words, control] : {std::pair("PopupboxBuyShopItem", "/BuyBtn"),
                                         {"DimensionGachaPrefabNew.equipment --press Summon1Btn", "/Yes"},
                                         {"PopupboxUnitRarenessUpgrade", "/UpgradeBtn"},
                                         {"WorldPackmanScenePrefab --press ResetBtn", "/Yes"},
                                         {"GuildMainPrefabNew", "/GuildShopToggle"}}) {
        const CommandLine line = Parse(words);
        const auto press = PressOn(line, control);
        for (const auto& interruption : Meetings::Interruptions()) {
            const auto outcome = Meetings::Try(line, press, interruption);
            EXPECT_THAT(outcome.faults, IsEmpty()) << "./play view " << outcome.replay;
        }
    }
}

TEST_F(MeetingsTest, ADoublePaymentAndAnUnreadPriceAreFound)
{
    const CommandLine line = Parse("PopupboxUnitRarenessUpgrade");
    const auto press = PressOn(line, "/UpgradeBtn");
    // Try is handed this to plant a second subscriber on the button. One press then runs it beside
    // the button's own: it sends a further upgrade, and a tier-up for another hero. The
    // subscription is tied to the button and ends with it.
    const auto payAgain = [] {
        const auto button = Scene::Root().FindBelow("UpgradeBtn")->Get<Button>();
        button->OnPress().Subscribe(button.Get(), [] {
            GameServer::UnitRarenessUpgradeReq(BMUserInfo::GetUnitList().front()->UID);
            GameServer::UnitTierUpReq(BMUserInfo::GetUnitInfoFromID(HeroAtTierCap)->UID);
        });
    };
    // Relies on the order of Interruptions(), whose first entry has to be the double press.
    const auto twice = Meetings::Interruptions().front();
    const auto faults = Meetings::Try(line, press, twice, payAgain).faults;
    // Other faults may stand beside these two, in any order.
    EXPECT_THAT(faults, Contains(HasSubstr("went out 3 times")));
    EXPECT_THAT(faults, Contains(HasSubstr("nobody could read")));
}

TEST_F(MeetingsTest, NobodyPaysWhatHeHasNotReadOrGetsWhomHeHasNotSeen)
{
    using enum Meetings::Timing;
    struct Case {
        const char* words;
        const char *first, *second; // controls, and what they lead to
    };
    for (const auto& [words, first, second] :
         {Case{"DimensionGachaPrefabNew --press GachaSummonBtn --wait 14", "/SelectGachaSummon", "/SelectGachaReward"},
          {"UnitDetailPrefab.swords", "/AutoBtn", "/WeaponBtn"}}) {
        const CommandLine line = Parse(words);
        const auto firstPresses = Meetings::On(line, line.name, first), secondPresses = Meetings::On(line, line.name, second);
        // With an empty list the loops below would try nothing and the test would pass, so both
        // must hold a press.
        EXPECT_FALSE(firstPresses.empty() || secondPresses.empty()) << words;
        // Every first press meets every second one, once before the reply and once after it. With
        // 2 and 3 presses that makes 12 tries.
        for (const auto& a : firstPresses)
            for (const auto& b : secondPresses)
                for (const auto timing : {BeforeReply, AfterReply})
                    if (const auto outcome = Meetings::TryBoth(line, a, b, timing))
                        EXPECT_THAT(outcome->faults, IsEmpty()) << "./play view " << outcome->replay;
    }
}

TEST_F(MeetingsTest, ABattleComesToItsResultWhateverComesAcrossIt)
{
    using enum Meetings::Answer;
    struct Case {
        const char* screen;
        std::string_view incident;
        double seconds;
        Meetings::Answer answer;
    };
    // Each battle is paired with one incident and one moment, not with all of them, which keeps
    // the number of battles at five.
    for (const auto& [screen, name, seconds, answer] : {Case{"DungeonPlayPrefab", "cut off", 0.3, AtOnce},
                                                        {"DungeonPlayPrefab", "in the background", 4, AtOnce},
                                                        {"PvpPlay", "signed in anew", 7, AtOnce},
                                                        {"BossDungeonPlayPrefab", "given up", 9, Late},
                                                        {"FriendPvPPlayScene", "the next screen missing", 5, AtOnce}}) {
        // The name must match an entry of Incidents() letter for letter, since the entry found is
        // used at once. The pointer leads into that list, so the list has to outlast the call. The
        // screen must likewise be one that FindBattle knows.
        const auto* const incident = &*std::ranges::find(Meetings::Incidents(), name, &Meetings::Interruption::name);
        const auto outcome = Meetings::Disturb({}, *Meetings::FindBattle(screen), *incident, seconds, answer);
        EXPECT_THAT(outcome.faults, IsEmpty()) << "./play view " << outcome.replay;
    }
}

} // namespace
