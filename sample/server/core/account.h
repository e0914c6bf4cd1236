#pragma once

#include "base/records/account/br_check_server_info.h"
#include "base/records/account/br_log_in_ack01.h"
#include "base/records/account/br_log_in_ack02.h"
#include "base/records/account/br_log_in_ack03.h"
#include "base/records/account/br_log_in_ack06.h"

namespace Server {

// An account as it is stored: its login replies, and what only change sets carry.
struct Account {
    BRLogInAck01 first;
    BRLogInAck02 second;
    BRLogInAck03 third;
    BRLogInAck06 sixth;
    BRCheckServerInfo later; // the attendances

    FIELDS(first, second, third, sixth, later)

    // What State() holds. The records stay shared with it.
    static Account OfStore();
    // Fills State(), as a login and the first refresh would. The records stay shared with it.
    void ApplyToStore() const;

    // All of it that change sets can carry, as one that adds everything.
    BRCheckServerInfo Holdings() const;
};

} // namespace Server
