#pragma once

namespace Server {

// When a feature adds its share to an account. During each, State() is that account.
enum class Moment {
    Created,       // every account, after its first gifts and with full tickets
    MadeVeteran,   // after Created
    MadeNeighbour, // after Created; see NeighbourIndex
    Opened,        // whenever a request first enters the account: put into the store what no login carries
    LogsIn,        // at each login, after TimePasses: for what the client is told only then
    TimePasses,    // after its making, at its login and in the two refreshes; makes up for any absence
};

// Shares run in the order of their files' paths, then as written.
bool AddShare(Moment moment, std::string_view file, void (*share)());
void RunShares(Moment moment);

} // namespace Server

//     WHEN(MadeVeteran)
//     {
//         Grant(ResourceType::ArenaTicket, -1, 5);
//     }
#define WHEN(moment) WHEN_ON_LINE(moment, __LINE__)
#define WHEN_ON_LINE(moment, line) WHEN_NUMBERED(moment, line)
#define WHEN_NUMBERED(moment, line) \
    static void When##moment##line(); \
    [[maybe_unused]] static const bool isAdded##line = \
        ::Server::AddShare(::Server::Moment::moment, __FILE__, When##moment##line); \
    static void When##moment##line()
