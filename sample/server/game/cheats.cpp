#include "content/rows/possessions/commander_rows.h"
#include "data/rules/commanders/commanders.h"
#include "sample/server/core/handler.h"

namespace Server {

// For testers: grants the list for nothing.
HANDLER(CheatGetResource, std::vector<Ref<BRResourceInfo>> wishes)
{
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
