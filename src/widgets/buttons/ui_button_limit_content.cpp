/*
 * Locks a feature's button or toggle at Start by joining two tests: the content must be open, and
 * no server event may close it. The result drives the inherited look and the toggle. Only a locked
 * feature goes on to grey its figures and show a reason.
 */
#include "widgets/buttons/ui_button_limit_content.h"

#include "content/texts/bm_string.h"
#include "data/rules/dungeons/content_opening.h"
#include "data/rules/events/locks.h"
#include "engine/ui/controls/toggle.h"

COMPONENT(UIButtonLimitContent)

namespace {

constexpr std::int32_t ClosedText = 7631;
constexpr Color Gray{0.5f, 0.5f, 0.5f};

bool IsClosedByEvent(UIButtonLimitType feature)
{
    switch (feature) {
    case UIButtonLimitType::ArenaAttack: return BMEvent::CheckArenaLockEvent(ContentsType::ArenaAttack);
    case UIButtonLimitType::Guild: return BMEvent::CheckGuildLockEvent();
    case UIButtonLimitType::Roguelike: return BMEvent::CheckHeartHeaterLockEvent();
    case UIButtonLimitType::WorldRaid: return BMEvent::CheckSystemFunctionOff(SystemFunction::WorldRaid);
    default: return false;
    }
}

} // namespace

bool UIButtonLimitContent::CheckClear() const
{
    return BMContents::CheckContentOpen(contentType);
}

void UIButtonLimitContent::Start()
{
    const bool isClosed = IsClosedByEvent(lockType);
    const bool usable = CheckClear() && !isClosed;
    ShowUsable(usable);
    if (const auto toggle = Object()->Get<Toggle>())
        toggle->SetUsable(usable);
    if (usable)
        return;

    for (const auto& figure : grayScaleSkeleton)
        figure->SetColor(Gray);
    // The event comes first: a feature that is both closed and not yet open shows the closed text.
    ShowReason(isClosed ? BMString::GetString(ClosedText) : BMContents::GetContentOpenString(contentType));
    // These two disappear while an event closes them; when merely not open yet, they stay visible
    // and locked.
    if (isClosed && (lockType == UIButtonLimitType::Roguelike || lockType == UIButtonLimitType::WorldRaid))
        Object()->Show(false);
}
