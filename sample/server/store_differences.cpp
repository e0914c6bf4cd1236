/*
 * Compares the client's store with the server's account of the same player. ComparableStore makes
 * both sides, the second within a transaction and as that account, so that both go through the
 * same rounding and clearing before their fields are compared.
 */
#include "sample/server/store_differences.h"

#include "base/records/all.h"
#include "base/records/dungeons/br_dungeon_auto_play_info.h"
#include "net/transport/message.h"
#include "net/transport/message_marshal.h"
#include "sample/server/core/account.h"
#include "sample/server/core/accounts.h"
#include "sample/server/core/field_walks.h"
#include "sample/server/sample_servers.h"

namespace {

using Server::Account;

// As it would arrive: in whole seconds, and with nothing empty or none.
template<class Part> void PassOverWire(Part& part)
{
    Message message;
    Server::WriteFilled(message, TypeOf<Part>::info, &part);
    message.WriteEnd();
    // Made anew from its own frame, the message is read as a received one.
    message = Message::FromFrame(message.Frame());
    part = MessageMarshal::Read<Part>(message);
}

// Without what one side changes and never tells.
Account ComparableStore()
{
    Account account = Account::OfStore();
    PassOverWire(account.first);
    PassOverWire(account.second);
    PassOverWire(account.third);
    PassOverWire(account.sixth);
    PassOverWire(account.later);

    // Cleared only now, when the parts are copies read from a message, so the store's own heroes
    // keep their values.
    account.first.IsJoin = false;
    account.first.brPlayState = nullptr;
    account.first.DungeonAutoPlayInfo->LastUpdateDate = {};
    for (const auto& hero : account.first.vecUnit)
        hero->TotalPower = 0;
    return account;
}

} // namespace

std::vector<std::string> StoreDifferences(SampleServers& servers)
{
    const std::int32_t accountID = BMUserInfo::State().AccountID;
    // Taken outside of Run, where the store is still the client's.
    const Account clients = ComparableStore();
    Account stored;
    servers.Run([&] { stored = Server::As(accountID, ComparableStore); });

    std::vector<std::string> lines;
    Server::ListDifferences(TypeOf<Account>::info, &clients, &stored, "account", lines);
    return lines;
}
