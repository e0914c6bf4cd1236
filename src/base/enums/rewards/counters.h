#pragma once

#include "base/enums/rewards/collection_type.h"

// Collection counters that have no name among the CollectionTypes.
namespace Counters {

inline constexpr CollectionType AlienBossesCleared{8};
inline constexpr CollectionType SceneCardsGot{15}; // by grade, as the next one
inline constexpr CollectionType ArtifactsGot{16};
inline constexpr CollectionType GuildAttendances{19};
inline constexpr CollectionType GuildDonations{20};
inline constexpr CollectionType GuildSupports{21};
inline constexpr CollectionType Attendances{34};
inline constexpr CollectionType RequestsCompleted{39};  // by group
inline constexpr CollectionType SceneCardsReceived{40}; // by grade, as the next two
inline constexpr CollectionType ArtifactsReceived{41};
inline constexpr CollectionType ItemsReceived{42};
inline constexpr CollectionType SocialAccountsConnected{46};
inline constexpr CollectionType HeartHeaterChaptersCleared{47};

} // namespace Counters
