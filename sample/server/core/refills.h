#pragma once

namespace Server {

// Fills the tickets of State() by the table ResourceRefresh, as far as time has passed; one that it has never had, to the top.
// A resource's RegDate is its last refill, from which screens count down.
void RefillTickets();

} // namespace Server
