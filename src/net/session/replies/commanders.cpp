#include "engine/core/log.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

static void ApplyToCommander(const Changes& changes, const ReplyStream<Ref<BRCommanderInfo>>& stream)
{
    Apply(changes);
    const auto& changed = changes->vecChangeCommander;
    if (changed.empty())
        Log::Warning("a reply about a commander names none");
    Publish(stream, changed.empty() ? nullptr : changed.front());
}

REPLY(CommanderLvUp, Changes changes)
{
    ApplyToCommander(changes, Session().OnCommanderLvUp);
}

REPLY(CommanderTierUp, Changes changes)
{
    ApplyToCommander(changes, Session().OnCommanderTierUp);
}

REPLY(CommanderPassiveSkillLvUp, Changes changes)
{
    ApplyToCommander(changes, Session().OnCommanderPassiveSkillLvUP);
}

REPLY(ChangeCommanderBGMSkillSelectInfo, Changes changes)
{
    ApplyToCommander(changes, Session().OnChangeCommanderBGMSkillSelectInfo);
}

REPLY(CommanderBgmLearn, Changes changes)
{
    ApplyToCommander(changes, Session().OnCommanderBgmLearn);
}

REPLY(CommanderBgmGradeUp, Changes changes)
{
    ApplyToCommander(changes, Session().OnCommanderBgmGradeUp);
}
