#include "engine/ui/controls/control.h"

#include "engine/flow/tween.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/interface_parts.h"

namespace {

constexpr double SinkSeconds = 0.06;
constexpr double RiseSeconds = 0.12;

void SetTargetSprite(std::vector<StateLook>& looks, Ref<Sprite> sprite)
{
    const auto own = std::ranges::find_if(looks, [](const StateLook& look) { return !look.graphic; });
    StateLook& look = own != looks.end() ? *own : looks.emplace_back();
    look.sprite = std::move(sprite);
}

} // namespace

StateLook::OptionalColor StateLook::OptionalColor::FromJson(Json json)
{
    return {Color::FromJson(json)};
}

bool Control::IsUsable() const
{
    if (!usable)
        return false;
    for (auto object = Object(); object; object = object->Parent())
        if (const CanvasGroup* group = InterfaceParts::Peek(*object).group; group && !group->IsUsable())
            return false;
    return true;
}

void Control::SetUsable(bool on)
{
    if (std::exchange(usable, on) != on)
        RefreshLook();
}

Link<Graphic> Control::Target() const
{
    return target ? target : Object()->Get<Graphic>();
}

void Control::SetStateSprites(Ref<Sprite> highlighted, Ref<Sprite> pressed, Ref<Sprite> disabled)
{
    SetTargetSprite(highlightedLook, std::move(highlighted));
    SetTargetSprite(pressedLook, std::move(pressed));
    SetTargetSprite(disabledLook, std::move(disabled));
    RefreshLook();
}

void Control::RefreshLook()
{
    if (IsDestroyed())
        return;
    for (const auto& graphic : overridden)
        if (graphic)
            graphic->overrides = {};
    overridden.clear();

    ApplyOwnLooks();
    const bool isUsable = IsUsable();
    const bool isPressed = isUsable && isHeld && isHovered;
    if (!isUsable)
        Apply(disabledLook);
    else if (isPressed)
        Apply(pressedLook);
    else if (isHovered)
        Apply(highlightedLook);
    Sink(isPressed);
}

// One that is not usable still takes them, so that they reach nothing above it.
bool Control::Takes(Gesture gesture) const
{
    return gesture == Gesture::Touch || gesture == Gesture::Press || gesture == Gesture::Hover;
}

void Control::OnPointerDown(const PointerEvent& event)
{
    isHeld = event.IsPrimary();
    isHovered = true;
    RefreshLook();
}

void Control::OnPointerUp(const PointerEvent&)
{
    isHeld = false;
    RefreshLook();
}

void Control::OnPressLost(const PointerEvent&)
{
    isHeld = false;
    RefreshLook();
}

void Control::OnPointerEnter(const PointerEvent&)
{
    isHovered = true;
    RefreshLook();
}

void Control::OnPointerExit(const PointerEvent&)
{
    isHovered = false;
    RefreshLook();
}

void Control::Shown()
{
    InterfaceParts& parts = InterfaceParts::Of(*Object());
    ++parts.touchAreas;
    parts.touchMargin = touchMargin;
    RefreshLook();
}

void Control::Hidden()
{
    --InterfaceParts::Of(*Object()).touchAreas;
    isHeld = isHovered = false;
    RefreshLook();
}

void Control::Apply(const std::vector<StateLook>& looks)
{
    for (const StateLook& look : looks) {
        const auto graphic = look.graphic ? look.graphic : Target();
        if (!graphic)
            continue;
        if (look.color.value)
            graphic->overrides.color = look.color.value;
        if (look.sprite)
            graphic->overrides.sprite = look.sprite;
        overridden.push_back(graphic);
    }
}

void Control::Sink(bool down)
{
    if (std::exchange(isSunk, down) == down)
        return;
    const auto show = [this](float share) { ShowSunk(share); };
    Tween::To(this, "sinking", sunkShare, down ? 1.0f : 0.0f, down ? SinkSeconds : RiseSeconds, show)
        .SetEase(down ? Ease::OutQuad : Ease::OutBack)
        .InRealTime();
}

void Control::ShowSunk(float share)
{
    sunkShare = share;
    InterfaceParts& parts = InterfaceParts::Of(*Object());
    parts.drawOffset = {0, -pressDepth * share};
    parts.shade = Lerp(1.0f, pressShade, Clamp01(share));
}
