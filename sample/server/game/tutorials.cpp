// The tutorials that an account has finished, and its first heroes, whom the player chooses in one of them.
#include "data/rules/missions/tutorials.h"
#include "base/enums/modes/party_type.h"
#include "content/rows/tutorial_rows.h"
#include "data/player/offers/missions.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/realm.h"
#include "sample/server/core/transaction.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/profile.h"
#include "server/calls/game/tutorial.h"
#include "server/notices.h"

namespace Server {

namespace {

constexpr std::int32_t UnknownTeam = 0;
constexpr std::int32_t UsualTeam = 1;
constexpr std::size_t MostTutorials = 500; // with the guides, whose ids stand in no table

// Whether the account has got its first heroes.
struct FirstTeamGiven {
    bool isGiven = false;

    FIELDS(isGiven)
};

// A row of the table "first_teams".
struct FirstTeam {
    std::int32_t teamType = UnknownTeam;
    std::vector<Ref<BRResourceInfo>> heroes;

    FIELDS(teamType, heroes)
};

void Finish(std::int32_t tutorialID)
{
    Require(tutorialID >= 0 && State().vecTutorial.size() < MostTutorials);
    BMUserInfo::AddTutorial(tutorialID);
}

// A row of the table "guides", which explain single features.
struct Guide {
    std::int32_t tutorialID = -1;

    FIELDS(tutorialID)
};

void FinishAll()
{
    for (const auto& tutorial : Tutorials::All())
        Finish(tutorial->tutorialID);
    for (const auto& guide : ServerTable<Guide>("guides"))
        Finish(guide->tutorialID);
}

// Answers whether they are new: the first choice stands.
bool GiveFirstTeam(std::int32_t teamType)
{
    const auto team = Require(FindBy(ServerTable<FirstTeam>("first_teams"), &FirstTeam::teamType, teamType));
    if (std::exchange(Own<FirstTeamGiven>()->isGiven, true))
        return false;
    Grant(team->heroes);
    FormFirstTeam();
    State().ProfileID = team->heroes.front()->Type2;
    return true;
}

void SkipAll()
{
    FinishAll();
    GiveFirstTeam(UsualTeam);
}

PartySlots StoryTeam()
{
    return BMUserInfo::GetPartyInfo(ToInt(PartyType::Dungeon));
}

} // namespace

HANDLER(NewTutorialSave, std::int32_t tutorialID)
{
    Finish(tutorialID);
    Reply(tutorialID, Changes());
}

HANDLER(TutorialSave, std::int32_t tutorialID)
{
    Finish(tutorialID);
    Reply(tutorialID, StoryTeam(), Changes(), std::vector<Ref<BRRoguelikeInfo>>());
}

HANDLER(TutorialSkip)
{
    SkipAll();
    Reply(State().vecTutorial, StoryTeam(), Changes(), std::vector<Ref<BRRoguelikeInfo>>());
}

HANDLER(TutorialRoguelikeSetting, std::int32_t /*storyGroup*/, std::int32_t teamType)
{
    if (GiveFirstTeam(teamType)) {
        State().TutorialTeamType = teamType;
        // The leader whom the player has chosen awaits him in the hub.
        GameCalls::RepresentProfileChangeReq::ReplyTo(Tell(AccountID()), OwnCard()->UserInfo());
    }
    Reply(StoryTeam(), Changes(), Ref<BRRoguelikeInfo>(), State().TutorialTeamType);
}

WHEN(TimePasses)
{
    if (Transaction::Current().realm.skipsTutorials && BMUserInfo::GetUnitList().empty())
        SkipAll();
}

// His heroes are gifts of their own.
WHEN(MadeVeteran)
{
    FinishAll();
    Own<FirstTeamGiven>()->isGiven = true;
    State().TutorialTeamType = UsualTeam;
}

} // namespace Server
