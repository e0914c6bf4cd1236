#pragma once

#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "base/records/dungeons/br_alien_dungeon_play_info.h"
#include "base/records/dungeons/br_alien_dungeon_play_rank.h"

struct DungeonData;

// The alien bosses of the world, and who has a part in them.
namespace Server {

// Kept by its uid.
struct AlienBoss {
    // Who has joined it, or found it.
    struct Fighter {
        std::int32_t accountID = -1;
        Ref<BRAlienDungeonPlayInfo> play;

        FIELDS(accountID, play)
    };

    // The finder of a world boss.
    static constexpr std::int32_t Nobody = 0;

    Ref<BRAlienDungeonInfo> info;
    std::vector<Ref<Fighter>> fighters;
    bool isShared = false; // anyone may join
    FIELDS(info, fighters, isShared)

    bool IsAtLarge() const { return info->ClearFlag == 0; }
    bool HasFallen() const;
    // None for one who has no part in it.
    Ref<BRAlienDungeonPlayInfo> PlayOf(std::int32_t accountID) const;
    Ref<BRAlienDungeonPlayInfo> Join(std::int32_t accountID);
    // No more than the monster has, or in healing lacks and the player has dealt. Nothing happens to a boss that has fallen or
    // fled.
    void Wound(std::int32_t accountID, BRAlienMonInfo& monster, std::int64_t damage);
    // The same through all its monsters, from the first on.
    void Wound(std::int32_t accountID, std::int64_t damage);
    // Those who have fought, by their damage; without any, one has no rank.
    std::vector<Ref<BRAlienDungeonPlayRank>> Ranking() const;
};

Ref<AlienBoss> RaiseBoss(const DungeonData& dungeon, std::int32_t finderID, DateTime start,
                         TimeSpan stay = TimeSpan::FromHours(2));
// The plain alien dungeons that suit the player's rank, from weak to strong.
std::vector<Ref<DungeonData>> FittingAlienDungeons();

// These let a boss flee whose time is up, and the first forgets those that have long been gone.
std::vector<Ref<AlienBoss>> AllBosses();
// Refuses one that isn't there, or that the player may not know of.
Ref<AlienBoss> KnownBoss(std::int32_t finderID, std::int64_t uid);
// A player has one at a time.
Ref<AlienBoss> BossAtLargeOf(std::int32_t finderID);

bool IsFriend(std::int32_t accountID);
// So many neighbours fight it once, each by his strength. They leave the last blow to a player.
void LetNeighboursFight(AlienBoss& boss, std::int32_t count);

} // namespace Server
