#pragma once

#include "base/enums/bm_error.h"
#include "base/enums/modes/arena_match_user_reset_type.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/party_type.h"
#include "base/enums/scene_type.h"
#include "data/player/modes/arena_offer.h"
#include "data/rules/arenas/arena_kinds.h"
#include "engine/flow/stream.h"

struct BRArenaInfo;

// Where the screens of the arena and of the tag arena differ.
struct Venue {
    static const Venue& Arena();
    static const Venue& TagArena();

    ArenaKind kind;
    ContentsType content;
    std::int32_t dungeonID;
    PartyType defence, attack; // the first of each
    std::int32_t teamCount;
    SceneType defenceScene, readyScene, attackScene;
    BMError noRefresh;

    // The player's state
    Ref<BRArenaInfo> (*standing)();
    const ArenaOffer::Opponents& (*opponents)();
    std::int32_t (*selectedID)();
    void (*select)(std::int32_t accountID);
    void (*selectNeighbour)(bool left);

    // What is shown of a tier and of an opponent
    std::string (*tierName)(std::int32_t tier);
    std::int32_t (*winPoints)(std::int32_t matchGroup);
    double (*powerOf)(const BRArenaMatchUser& opponent);

    // Requests, and the replies that bring opponents
    void (*askForLog)();
    void (*askForRanking)();
    void (*askForOpponents)(ArenaMatchUserResetType type);
    void (*enterSeason)();
    Stream<std::int32_t> (*onNewOpponents)();

    // Of the player's teams, each cut to a whole number. The defenders attack while no attack team is stored.
    std::int32_t DefencePower() const;
    std::int32_t AttackPower() const;

    // After a save of the defence. One that enters a new season is followed by the session's request for new opponents; the
    // teams are stored even if those don't come. Active while it waits for them.
    Subscription LeaveWithOpponents(Owner* screen) const;
};
