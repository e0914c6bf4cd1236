#include "data/player/offers/missions.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

MESSAGE(NewTutorialSaveAck, std::int32_t tutorialID, Changes changes)
{
    BMUserInfo::AddTutorial(tutorialID);
    Apply(changes);
    Publish(Session().OnTutorialSaveAck, tutorialID);
}

MESSAGE(TutorialSaveAck, std::int32_t tutorialID, Parties parties, Changes changes, List<BRRoguelikeInfo>)
{
    BMUserInfo::AddTutorial(tutorialID);
    StoreParties(parties);
    Apply(changes);
    Publish(Session().OnTutorialSaveAck, tutorialID);
}

MESSAGE(TutorialSkipAck, std::vector<std::int32_t> tutorialIDs, Parties parties, Changes changes, List<BRRoguelikeInfo>)
{
    for (const std::int32_t tutorialID : tutorialIDs)
        BMUserInfo::AddTutorial(tutorialID);
    StoreParties(parties);
    Apply(changes);
    Publish(Session().OnTutorialSkipAck, 0);
}

MESSAGE(TutorialRoguelikeSettingAck, Parties parties, Changes changes, Ref<BRRoguelikeInfo>, std::int32_t teamType)
{
    Apply(changes);
    StoreParties(parties);
    State().TutorialTeamType = teamType;
    Publish(Session().OnTutorialRoguelikeSettingAck, 0);
}

// These two tell before they store.

REPLY(TutorialDungeonStart, std::int32_t dungeonID, Parties parties)
{
    Publish(Session().OnTutorialDungeonStartAck, dungeonID);
    StoreParties(parties);
}

REPLY(TutorialDungeonEnd, Ref<BRDungeonAutoPlayInfo>, Changes changes)
{
    Publish(Session().OnTutorialDungeonEndAck, 0);
    Apply(changes);
}
