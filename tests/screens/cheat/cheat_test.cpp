/*
 * Drives the cheat scene as a tester would: it types into named input fields, taps buttons and
 * looks at the request that leaves for the game server. Enter fills a field, and Press taps a
 * button and turns the resources in the recorded request into short strings that a test can
 * compare. The texts stay in the fields between presses, so the order of Enter and Press matters
 * within a test. The other tests cover the names shown beside the typed numbers and the big grant
 * that depends on what the player already has.
 */
#include "base/records/account/br_resource_info.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/input/simulated_input.h"
#include "net/protocol/game/profile.h"
#include "net/session/br_net_game_server.h"
#include "net/transport/message_marshal.h"
#include "support/sample_player.h"
#include "support/sent_calls.h"
#include "support/widget_test.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class CheatScene : public WidgetTest {
protected:
    CheatScene()
    {
        // The world needs its player before the scene loads, since the grants in the last test
        // depend on the heroes that player has.
        SampleWorld::AddPlayer();
        Scene::LoadScene("res", "CheatScene");
        Frames(2);
    }

    static Link<SceneObject> Named(std::string_view name) { return Scene::Root().FindBelow(name); }
    static void Enter(std::string_view field, std::string_view text) { Named(field)->Get<InputField>()->SetText(text); }

    // What a press asks for, each as "type1 type2 type3: value1 value2".
    static std::vector<std::string> Press(std::string_view button)
    {
        // The recorder has to exist before the tap, or the request would be gone unseen.
        const auto sent = SentCalls::Of(BRNetGameServer::Instance());
        EXPECT_TRUE(SimulatedInput::TapNamed(button)) << button;
        // One press may send one request at most. A press that sends nothing gives an empty list,
        // which the tests read as a refusal.
        EXPECT_LE(sent->messages.size(), 1u);
        std::vector<std::string> grants;
        for (Message& request : sent->messages) {
            EXPECT_EQ(request.ID(), GameServerC2S::Common::Rmi_CheatGetResourceReq);
            for (const auto& one : MessageMarshal::Read<std::vector<Ref<BRResourceInfo>>>(request))
                grants.push_back(fmt::format("{} {} {}: {} {}", one->Type1, one->Type2, one->Type3, one->Value1, one->Value2));
        }
        return grants;
    }
};

TEST_F(CheatScene, EachButtonAsksForWhatItsFieldsSay)
{
    // Type3 isn't filled in, and GetResource still sends -1 for it. The amount 9999999999 doesn't
    // fit in 32 bits, so it would come back changed if the way to the request narrowed it.
    for (const auto& [field, text] : {std::pair("PieceHero", "4"),
                                      {"PlainType", "7"},
                                      {"HeroID", "2"},
                                      {"HeroLevel", "90"},
                                      {"HeroTier", "5"},
                                      {"Type1", "13"},
                                      {"Type2", "3"},
                                      {"Amount", "9999999999"}})
        Enter(field, text);
    for (const auto& [button, grant] : {std::pair("Gold", "0 -1 -1: 1000000 0"),
                                        {"LevelUp", "2 -1 -1: 1000000 0"},
                                        {"TierUp", "3 -1 -1: 1000000 0"},
                                        {"GetPieces", "16 4 -1: 100 0"},
                                        {"GetPlain", "7 -1 -1: 1000 0"},
                                        {"GetHero", "1 2 -1: 90 5"},
                                        {"GetResource", "13 3 -1: 9999999999 0"}})
        EXPECT_THAT(Press(button), ElementsAre(grant));

    // "1x" starts with a digit, so a lenient parser would take it for 1 and send a grant. The
    // fields used by the other buttons keep their good values, which leaves the bad one as the
    // sole reason for the silence.
    for (const auto& [field, button] :
         {std::pair("PieceHero", "GetPieces"), {"PlainType", "GetPlain"}, {"HeroTier", "GetHero"}, {"Type3", "GetResource"}}) {
        Enter(field, "1x");
        EXPECT_THAT(Press(button), IsEmpty());
    }
}

TEST_F(CheatScene, NamesFollowTheTyping)
{
    Enter("HeroID", "999999");
    Enter("Type1", "999999");
    EXPECT_EQ(TextsOf(Named("HeroName")), "알수없음");
    EXPECT_EQ(TextsOf(Named("ResourceName")), "알수없음");
    Enter("HeroID", "1");
    // Text that is no number still gets a resource name here, while an unknown number gets the
    // placeholder.
    Enter("Type1", "none");
    EXPECT_EQ(TextsOf(Named("HeroName")), "Aldric");
    EXPECT_EQ(TextsOf(Named("ResourceName")), "Gold");
}

TEST_F(CheatScene, EverythingLeavesOutTheHeroesThatThePlayerHas)
{
    // Hero 1 is already the player's, so the grant "1 1 -1" is missing while type 16 is still
    // asked for with hero 1. Hero 85 isn't, and comes at level 90 and tier 5.
    const auto grants = Press("GetEverything");
    EXPECT_EQ(grants.at(4), "19 -1 -1: 9999999999 0");
    EXPECT_THAT(grants, Contains("16 1 -1: 3000 0"));
    EXPECT_THAT(grants, Contains("1 85 -1: 90 5"));
    EXPECT_THAT(grants, testing::Not(Contains("1 1 -1: 90 5")));
}

} // namespace
