/*
 * Keeps the player's run of the heart heater current. Each reply brings a run that replaces the
 * one in the player state, and it is stored before the handler applies gains, publishes or shows
 * anything. Subscribers that read the state from a handler's own Publish call therefore find the
 * new run.
 */
#include "net/game_server/heart_heater.h"
#include "framework/popups/reward_popups.h"
#include "net/protocol/game/heart_heater.h"
#include "net/protocol/game/heart_heater_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

using Run = Ref<BRHeartHeaterInfo>;

CODE_ON(JoinaHeartHeater, OnJoinaHeartHeaterAck)
REPLY(JoinaHeartHeater, Run run)
{
    State().heartHeaterInfo = run;
}

CODE_ON(SelectHeartHeater, OnSelectHeartHeaterAck)
REPLY(SelectHeartHeater, Run run)
{
    State().heartHeaterInfo = run;
}

CODE_ON(SelectHeartHeaterChapterGrade, OnSelectHeartHeaterChapterGradeAck)
REPLY(SelectHeartHeaterChapterGrade, Run run)
{
    State().heartHeaterInfo = run;
}

CODE_ON(HeartHeaterHealAll, OnHeartHeaterHealAllAck)
REPLY(HeartHeaterHealAll, Run run)
{
    State().heartHeaterInfo = run;
}

// The route that comes along is left unnamed and isn't used; the run is all that is stored.
CODE_ON(MoveHeartHeater, OnMoveHeartHeaterAck)
REPLY(MoveHeartHeater, Run run, Ref<BRHeartHeaterRoute>)
{
    State().heartHeaterInfo = run;
}

REPLY(HeartHeaterResurrection, Run run, std::int64_t heroUID)
{
    State().heartHeaterInfo = run;
    Publish(OnHeartHeaterResurrectionAck, heroUID);
}

CODE_ON(HeartHeaterDungeonStart, OnHeartHeaterDungeonStartAck)
REPLY(HeartHeaterDungeonStart, Parties parties, Run run, std::vector<std::int32_t> bonusPassiveTypes)
{
    State().heartHeaterInfo = run;
    // The passives are replaced as a whole, so an empty list clears those of an earlier battle.
    State().vecClearBonusPassiveType = bonusPassiveTypes;
    StoreParties(parties);
}

LEAVE_ON_REFUSAL(HeartHeaterDungeonEnd)
REPLY(HeartHeaterDungeonEnd, Run run, Changes changes)
{
    State().heartHeaterInfo = run;
    // Gain applies the changes before Publish is entered, so subscribers get the rewards when they
    // are already in the player's data.
    Publish(OnHeartHeaterDungeonEndAck, Gain(changes));
}

REPLY(CompleteHeartHeaterChapterGrade, Run run, Changes changes)
{
    State().heartHeaterInfo = run;
    // Kept in a variable because both the stream and the popup need it, and a second call of Gain
    // would apply the changes again.
    const Rewards rewards = Gain(changes);
    Publish(OnCompleteHeartHeaterChapterGradeAck, rewards);
    BMPopupBox::ShowPopupboxRewardHeartHeater(rewards);
}
