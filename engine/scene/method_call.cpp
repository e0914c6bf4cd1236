/*
 * Offers a call to the target's components in order, and the first that lists the method ends the
 * search.
 */
#include "engine/scene/method_call.h"

#include "engine/core/log.h"

void MethodCall::Invoke() const
{
    if (!target)
        return;
    Guard(fmt::format("{} on {}", method, target->Path()), [this] {
        const JsonDocument constant(argument.text);
        for (auto* component : target->ComponentList())
            if (component->Call(method, constant.Root()))
                return;
        throw std::logic_error("no component there lists this method");
    });
}

void InvokeAll(std::vector<MethodCall> calls)
{
    // Targets destroyed by an earlier call are skipped.
    for (const auto& call : calls)
        call.Invoke();
}
