/*
 * Runs the checks over one snapshot of the screen and returns their findings. The snapshot is
 * taken first, and the text, control and image checks read it; links are checked on the scene's
 * tree instead, and unknown text ids are taken from BMString. Findings about objects go through
 * the Report, which drops those that a template has declared intended.
 */
#include "framework/inspector/inspector.h"

#include "content/texts/bm_string.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/image.h"
#include "framework/inspector/checks.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/base_scene.h"

namespace Inspector {

namespace {

// The factor between the picture's two scales from which on the eye notices.
constexpr float MostDistortion = 1.15f;
// A sprite this small is only a colour.
constexpr float PlainSprite = 8;

// Climbs from the object to the top of its tree, so one Intended on a parent excuses the fault for
// everything below it.
bool IsIntended(Fault fault, const SceneObject& object)
{
    const auto intended = object.Get<Intended>();
    return (intended && std::ranges::count(intended->faults, fault) > 0) ||
           (object.Parent() && IsIntended(fault, *object.Parent()));
}

void CheckImage(const Seen& seen, const Image& image, Report& report)
{
    // An override is what is drawn, so it is judged before the image's own sprite.
    const Sprite* sprite = image.overrides.sprite ? image.overrides.sprite.Get() : image.GetSprite().Get();
    if (!sprite) {
        // A coloured rectangle is a line or a ground, unless it says how a picture would fit.
        if (!image.GetMaterial() && (image.ShownColor() == Color::White() || image.Fit() != ImageFit::Stretch))
            report.Add(Fault::SpriteMissing, *seen.object, "");
        return;
    }
    const Vec2 own = sprite->Size();
    if (seen.isInWorld || sprite->IsSliced() || image.Fit() != ImageFit::Stretch || std::min(own.x, own.y) <= PlainSprite)
        return;
    const Vec2 size = seen.object->transform.Size();
    // Compares the two scales, not the size: 100x100 shown at 300x300 gives 1 and passes, at
    // 120x100 it gives 1.2 and is reported.
    const float distortion = (size.x / own.x) / (size.y / own.y);
    // The inverse catches the other direction: 100x120 gives 0.83, whose inverse is 1.2 again.
    if (std::max(distortion, 1 / distortion) > MostDistortion)
        report.Add(Fault::SpriteStretched, *seen.object,
                   fmt::format("{:.0f}x{:.0f} to {:.0f}x{:.0f}", own.x, own.y, size.x, size.y));
}

// Walks up the chain of base types first, so links inherited from a base are reported before the
// type's own. The record must point to an object of exactly this type, because the field offsets
// count from its start; hence toBase for each step up.
void CheckLinks(const Type& type, void* record, const SceneObject& object, Report& report)
{
    // The bases of all screens do without any of their links.
    if (&type == &TypeOf<BaseScene>::info || &type == &TypeOf<PopupBoxBase>::info || !type.base)
        return;
    CheckLinks(*type.base, type.toBase(record), object, report);
    // The names of null links are read from this object alone, while Report::Add also asks its
    // parents about the fault as a whole.
    const auto intended = object.Get<Intended>();
    for (const Field& field : type.fields()) {
        if (field.type->kind != Type::Link || (intended && std::ranges::count(intended->nullFields, field.name) > 0))
            continue;
        // A link counts as unwired when it leads to neither an object nor a component.
        if (field.type->target(static_cast<char*>(record) + field.offset) == std::pair<SceneObject*, Component*>())
            report.Add(Fault::Unwired, object, std::string(field.name));
    }
}

// Only those of scenes and popups: a widget serves many templates, each of which has some of its parts.
void CheckLinks(const SceneObject& object, Report& report)
{
    for (Component* component : object.ComponentList()) {
        const bool isScreen = dynamic_cast<BaseScene*>(component) || dynamic_cast<PopupBoxBase*>(component);
        // The cast to void* gives the start of the whole object, which is where the offsets of its
        // registered type begin.
        if (const auto* known = isScreen ? ComponentClass::Find(component->ClassName()) : nullptr)
            CheckLinks(known->type, dynamic_cast<void*>(component), object, report);
    }
}

} // namespace

void Report::Add(Fault fault, const SceneObject& object, std::string detail)
{
    if (!IsIntended(fault, object))
        findings.push_back({fault, object.Path(), std::move(detail)});
}

void Report::AddPair(Fault fault, const SceneObject& upper, const SceneObject& lower)
{
    // Add asks about the upper object itself. The finding is filed under the upper one and names
    // the lower as its detail.
    if (!IsIntended(fault, lower))
        Add(fault, upper, lower.Path());
}

std::string Finding::ToString() const
{
    // The colon stands only between a path and a detail; a finding without a path reads as the
    // fault and its detail.
    return fmt::format("{} {}{}{}", fault, path, path.empty() || detail.empty() ? "" : ": ", detail);
}

std::vector<Finding> Look()
{
    Report report;
    // Must outlive the checks, which keep references into it and rely on its order.
    const std::vector<Seen> sight = Sight();
    CheckTexts(sight, report);
    CheckControls(sight, report);
    for (const Seen& seen : sight)
        if (const auto* image = dynamic_cast<const Image*>(seen.graphic); image && seen.bounds.Overlaps(seen.window))
            CheckImage(seen, *image, report);
    for (const SceneObject* object : Scene::Root().Tree(SceneObject::Search::ShownOnly))
        CheckLinks(*object, report);
    // No object belongs to these, so there is no template to ask and they skip Report::Add.
    for (const std::int32_t id : BMString::TakeUnknownIds())
        report.findings.push_back({Fault::TextMissing, "", fmt::format("the text {} was asked for", id)});
    // A member of a local is not moved by itself on return; without this the list would be copied.
    return std::move(report.findings);
}

} // namespace Inspector
