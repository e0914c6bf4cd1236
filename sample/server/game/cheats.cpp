#include "content/rows/possessions/commander_rows.h"
#include "data/rules/commanders/commanders.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/realm.h"
#include "sample/server/core/transaction.h"
#include "server/calls/game/profile.h"

namespace Server {

// Grants the list for nothing. Nobody can tell a tester by his account, so a world is either for them or for players.
HANDLER(CheatGetResource, std::vector<Ref<BRResourceInfo>> wishes)
{
    Require(Transaction::Current().realm.isForTesters);
    std::vector<Ref<BRCommanderInfo>> commanders;
    for (const auto& wish : wishes) {
        Require(wish->Value1 >= 0);
        if (wish->Type1 == ToInt(ResourceType::Commander))
            commanders.push_back(NewCommander(Require(BMCommander::GetCommanderInfo(wish->Type2))->CommanderID));
        else
            Grant(*wish);
    }
    Reply(Changes(), commanders);
}

} // namespace Server
