/*
 * Applies the changes of a reply about a commander and then tells the stream of that action which
 * commander it was. Each handler goes through ApplyToCommander and differs only in the stream that
 * it passes.
 */
#include "net/game_server/commanders.h"
#include "engine/core/log.h"
#include "net/protocol/game/commanders.h"
#include "net/protocol/game/commanders_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

void ApplyToCommander(const Changes& changes, const SessionStream<Ref<BRCommanderInfo>>& stream)
{
    Apply(changes);
    const auto& changed = changes->vecChangeCommander;
    if (changed.empty())
        Log::Warning("a reply about a commander names none");
    // Only the first changed commander is passed on, even if the reply changes several.
    // Subscribers get null when it names none, so they must be ready for that.
    Publish(stream, changed.empty() ? nullptr : changed.front());
}

} // namespace

REPLY(CommanderLvUp, Changes changes)
{
    ApplyToCommander(changes, OnCommanderLvUp);
}

REPLY(CommanderTierUp, Changes changes)
{
    ApplyToCommander(changes, OnCommanderTierUp);
}

REPLY(CommanderPassiveSkillLvUp, Changes changes)
{
    ApplyToCommander(changes, OnCommanderPassiveSkillLvUP);
}

REPLY(ChangeCommanderBGMSkillSelectInfo, Changes changes)
{
    ApplyToCommander(changes, OnChangeCommanderBGMSkillSelectInfo);
}

REPLY(CommanderBgmLearn, Changes changes)
{
    ApplyToCommander(changes, OnCommanderBgmLearn);
}

REPLY(CommanderBgmGradeUp, Changes changes)
{
    ApplyToCommander(changes, OnCommanderBgmGradeUp);
}
