/*
 * Records finished tutorials and the parties and changes that come with them, then tells the
 * screens. The replies under MESSAGE bring no error code, so their bodies run whenever one
 * arrives.
 */
#include "net/game_server/tutorial.h"
#include "data/player/offers/missions.h"
#include "net/protocol/game/tutorial.h"
#include "net/protocol/game/tutorial_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

MESSAGE(NewTutorialSaveAck, std::int32_t tutorialID, Changes changes)
{
    BMUserInfo::AddTutorial(tutorialID);
    Apply(changes);
    Publish(OnTutorialSaveAck, tutorialID);
}

// The unnamed list must stay in the signature, as Fill accepts only a handler that takes all of
// the reply's arguments. Both save replies publish on the same stream.
MESSAGE(TutorialSaveAck, std::int32_t tutorialID, Parties parties, Changes changes, List<BRRoguelikeInfo>)
{
    BMUserInfo::AddTutorial(tutorialID);
    StoreParties(parties);
    Apply(changes);
    Publish(OnTutorialSaveAck, tutorialID);
}

MESSAGE(TutorialSkipAck, std::vector<std::int32_t> tutorialIDs, Parties parties, Changes changes, List<BRRoguelikeInfo>)
{
    // All skipped tutorials are recorded before the single publish, which carries 0 and not their
    // IDs.
    for (const std::int32_t tutorialID : tutorialIDs)
        BMUserInfo::AddTutorial(tutorialID);
    StoreParties(parties);
    Apply(changes);
    Publish(OnTutorialSkipAck, 0);
}

MESSAGE(TutorialRoguelikeSettingAck, Parties parties, Changes changes, Ref<BRRoguelikeInfo>, std::int32_t teamType)
{
    Apply(changes);
    StoreParties(parties);
    State().TutorialTeamType = teamType;
    Publish(OnTutorialRoguelikeSettingAck, 0);
}

// These two tell before they store.

REPLY(TutorialDungeonStart, std::int32_t dungeonID, Parties parties)
{
    Publish(OnTutorialDungeonStartAck, dungeonID);
    StoreParties(parties);
}

REPLY(TutorialDungeonEnd, Ref<BRDungeonAutoPlayInfo>, Changes changes)
{
    Publish(OnTutorialDungeonEndAck, 0);
    Apply(changes);
}
