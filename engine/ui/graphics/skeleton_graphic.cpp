#include "engine/ui/graphics/skeleton_graphic.h"

#include "engine/core/log.h"
#include "engine/flow/clock.h"

void SkeletonGraphic::Created()
{
    Figure();
}

const SkeletonData* SkeletonGraphic::Figure()
{
    if (!figure && skeletonData)
        Initialize();
    return figure.Get();
}

// The old animations end last, when the figure is whole again: their callbacks may play new ones.
void SkeletonGraphic::Initialize()
{
    figure = skeletonData;
    flipX = initialFlipX;
    skin = figure ? figure->FindSkin(initialSkin) : nullptr;
    if (figure && !skin && !initialSkin.empty() && initialSkin != SkeletonData::DefaultSkin)
        Log::Error("SkeletonGraphic: the figure has no skin \"{}\"", initialSkin);

    if (const auto* animation = figure && !startingAnimation.empty() ? figure->FindAnimation(startingAnimation) : nullptr)
        track.Play(*animation, {.loop = startingLoop});
    else
        track.Clear();
}

bool SkeletonGraphic::HasAnimation(std::string_view name)
{
    return Figure() && figure->FindAnimation(name);
}

bool SkeletonGraphic::HasSkin(std::string_view name)
{
    return Figure() && figure->FindSkin(name);
}

void SkeletonGraphic::SetSkin(std::string_view name)
{
    if (!HasSkin(name))
        throw std::invalid_argument(fmt::format("the figure has no skin \"{}\"", name));
    skin = figure->FindSkin(name);
}

void SkeletonGraphic::SetFlipX(bool on)
{
    Figure();
    flipX = on;
}

void SkeletonGraphic::SetSlotColor(std::string slot, const Color& value)
{
    slotColors[std::move(slot)] = value;
}

Rect SkeletonGraphic::Bounds()
{
    if (!Figure())
        return {};
    pose.Set(*figure, skin, nullptr, 0);
    Rect bounds = pose.Bounds();
    if (flipX)
        bounds.x = -bounds.Max().x;
    return bounds;
}

float SkeletonGraphic::Play(std::string_view name, PlayOptions options)
{
    if (!Figure())
        return 0;
    const SkeletonData::Animation* animation = figure->FindAnimation(name);
    if (!animation) {
        for (const auto& callback : {options.onComplete, options.onEnd})
            if (callback)
                Guard("animation callback", callback);
        return 0;
    }
    const float length = animation->duration;
    track.Play(*animation, std::move(options));
    return length;
}

void SkeletonGraphic::Queue(std::string_view name, PlayOptions options)
{
    if (HasAnimation(name))
        track.Queue(*figure->FindAnimation(name), std::move(options));
}

std::string SkeletonGraphic::CurrentAnimation() const
{
    return track.Current() ? track.Current()->name : "";
}

void SkeletonGraphic::Update()
{
    if (Figure() && speed > 0)
        track.Advance(speed * (realTime ? Clock::RealDeltaTime() : Clock::DeltaTime()));
}

void SkeletonGraphic::Draw(const DrawContext& context)
{
    if (!figure)
        return;
    pose.Set(*figure, skin, track.Current(), track.Time());
    for (SkeletonPose::Slot& slot : pose.slots)
        if (const auto own = slotColors.find(figure->slots[slot.index].name); own != slotColors.end())
            slot.color = own->second.WithAlpha(slot.color.a);
    const Rect whole = Rect::Between(context.place.Apply(context.rect.Min()), context.place.Apply(context.rect.Max()));
    pose.Draw(context.place * Affine{.right = {flipX ? -1.0f : 1.0f, 0}}, context.color, material.Get(), whole);
}

COMPONENT(SkeletonGraphic)
