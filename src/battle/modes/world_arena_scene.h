#pragma once

#include "battle/modes/arena_battle_scene.h"
#include "battle/modes/start_countdown.h"
#include "net/session/request_guard.h"

struct AreanResult;
struct WorldArenaInfo;

// What the world arena's battles against a player and against the computer share: the countdown, the turns' messages, the result
// and the way back to the lobby.
class WorldArenaScene : public ArenaBattleScene {
public:
    std::int32_t checkTimerSeccond = 15;
    FIELDS_OF(ArenaBattleScene, checkTimerSeccond)

protected:
    static WorldArenaInfo& Arena();

    void Prepare() override;
    void CheckTimer() override { countdown.CheckTimer(); }
    void NextTurnView() override;

    // The game server has counted the battle. Only its first word is passed on.
    virtual void Ended(const AreanResult& result) = 0;
    void ShowDungeonResultPopupbox(const AreanResult& result, bool isWon);

    bool hasResult = false;

private:
    void ReturnToLobby();

    StartCountdown countdown;
    RequestGuard join;
};
