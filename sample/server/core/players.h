#pragma once

#include "sample/server/core/accounts.h"

// Who is there: new players, veterans and the thirty neighbours.
namespace Server {

// The two server groups of the one world. Each makes its kind of account.
enum class PlayerKind : std::int32_t { New = 1, Veteran = 2 };

// Answers the account's id.
std::int32_t CreateAccount(PlayerKind kind);
// What an account is called until its player chooses a name, which is free then.
std::string FirstName(std::int32_t accountID);

// Neighbours are ordinary accounts that are made with the world, and act only in answer.
inline constexpr std::int32_t NeighbourCount = 30;

// Does nothing in a world that has them.
void CreateNeighbours();

// From weak to strong.
std::vector<std::int32_t> NeighbourIDs();
bool IsNeighbour(std::int32_t accountID);
// Whether friends and guild find him online. Of the neighbours, two of three are at any hour.
bool IsAround(std::int32_t accountID);
// Neighbours are never away for longer than an hour.
DateTime LastSeen(const Card& card);
// The place of State() in that list.
std::int32_t NeighbourIndex();

// For making accounts: puts up to four heroes into a party, the sturdiest two in front.
void SetTeam(std::int32_t partyType, std::vector<Ref<BRUnitInfo>> heroes);
// The first four heroes are the story team.
void FormFirstTeam();

} // namespace Server
