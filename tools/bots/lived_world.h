#pragma once

#include <cstdint>
#include <string>
#include <vector>

// A small world of its own lives for two months: its players befriend each other up to every limit, found and end guilds, give up
// their accounts and begin anew, stay away for weeks, and once the clock is set back by a month. All goes through the servers'
// handlers, without a network, and follows from the seed. So many times somebody comes by; in between and at the end everybody
// signs in, also a new player and a new veteran.
//
// Answers what nobody should meet: a request that was refused with NotAllowed, or had no reply.
std::vector<std::string> LetWorldLive(std::uint32_t seed, int visits);
