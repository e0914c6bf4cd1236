#include "engine/core/format.h"
#include "engine/platform/services/push.h"
#include "engine/platform/services/stand_in.h"

namespace Push {

namespace {

StandIn& Desk()
{
    return StandIn::For(Service::Push);
}

} // namespace

Load<Ids> Start(std::string)
{
    Desk().Start();
    // The outcome is read when the answer is made, not when Start is called. A refusal gives empty
    // ids; Closed counts as success here, since no dialog is involved.
    return Desk().AnswerLater([] { return Desk().QuietAnswer().Succeeded() ? Ids{Desk().UserId(), "desktop-token"} : Ids{}; });
}

void SetSubscribed(bool on)
{
    Desk().Note(on ? "subscribe" : "unsubscribe");
}
void SetTag(std::string name, std::string value)
{
    Desk().Note(fmt::format("tag {} = {}", name, value));
}
void DeleteTag(std::string name)
{
    Desk().Note(fmt::format("delete tag {}", name));
}

Load<ServiceAnswer> PostToSelf(std::string text, DateTime dueUtc)
{
    Desk().Note(Format("post at {0}: {1}", dueUtc, text));
    return Desk().AnswerLater([] { return Desk().QuietAnswer(); });
}

} // namespace Push
