/*
 * Turns the JSON text of a template into a tree of objects. Begin copies the template a node is
 * built on, or starts an empty object, and Apply lays the node's keys over it; children pass
 * through the same pair. The fields of components are only gathered in `unread` meanwhile. Once
 * the whole tree stands, Read wires empty links by name and then reads those fields, so that a
 * path in the text has the last word. A JsonError raised while a key is applied is logged with the
 * object's path, and the remaining keys are still read.
 */
#include "engine/scene/template.h"

#include "engine/core/json/json.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/core/text_id.h"
#include "engine/scene/intended.h"
#include "engine/scene/theme.h"
#include "engine/scene/tree_copy.h"

namespace {

// Far beyond any screen. Without them a few small templates that repeat each other would use up memory or stack.
constexpr std::size_t MostCopiedObjects = 10'000;
// The top object is level 1, and one on level 64 takes no more children from a "+" key.
constexpr int MostLevels = 64;

// Both the class that shows a text, and the child that shows the text of a button or a pennant.
constexpr std::string_view LabelName = "Label";

std::size_t CountObjects(const SceneObject& object)
{
    std::size_t count = 1;
    for (const auto* child : object.ChildList())
        count += CountObjects(*child);
    return count;
}

int LevelOf(const SceneObject& object)
{
    return object.Parent() ? LevelOf(*object.Parent()) + 1 : 1;
}

bool IsComponentKey(std::string_view key)
{
    return !key.empty() && key.front() >= 'A' && key.front() <= 'Z';
}

bool IsSameInAnyCase(std::string_view a, std::string_view b)
{
    return a.size() == b.size() && ToLower(a) == ToLower(b);
}

Component* ComponentOf(const SceneObject& object, std::string_view className)
{
    const auto components = object.ComponentList();
    // By the exact class name, whereas SceneObject::Get also accepts derived classes.
    const auto found = std::ranges::find(components, className, &Component::ClassName);
    return found == components.end() ? nullptr : *found;
}

// The objects below, the nearest first. What lies below another component of the same class is that one's.
std::vector<SceneObject*> PartsOf(const Component& component)
{
    const auto children = component.Object()->ChildList();
    std::vector<SceneObject*> parts(children.begin(), children.end());
    // The list grows while it is walked, which puts nearer levels first: children A and B, then
    // what lies below A, then below B. Hence the index, as growing would invalidate iterators. An
    // object that has a component of the same class is still a part itself; only its children are
    // left out.
    for (std::size_t next = 0; next < parts.size(); ++next)
        if (!ComponentOf(*parts[next], component.ClassName()))
            std::ranges::copy(parts[next]->ChildList(), std::back_inserter(parts));
    return parts;
}

// Wires the links that are none to the objects of their names.
void WireByName(const Type& type, void* record, std::span<SceneObject* const> parts)
{
    // Each type lists only its own fields, so those of its bases are wired first, at the address
    // of the base part.
    if (type.base)
        WireByName(*type.base, type.toBase(record), parts);
    for (const Field& field : type.fields()) {
        void* link = static_cast<char*>(record) + field.offset;
        // A link that already has a target, such as one copied from the base template, is left as
        // it is.
        if (field.type->kind != Type::Link || field.type->target(link) != std::pair<SceneObject*, Component*>())
            continue;
        // A part with the right name but without a component of the link's class doesn't end the
        // search; the next one of that name may fit.
        for (SceneObject* part : parts)
            if (IsSameInAnyCase(part->name, field.name) && field.type->wire(link, part, nullptr))
                break;
    }
}

} // namespace

// Builds all objects and components first and reads the components' fields afterwards, when links can be followed.
class TemplateReader final : TemplateReading {
public:
    explicit TemplateReader(std::string_view source) : source(source) {}

    std::unique_ptr<SceneObject> Read(Json node)
    {
        if (!node.IsObject())
            throw JsonError("a template is an object");
        // The top object's default name is what follows the last ":" or "/" of the source:
        // "res:ui/Shop" gives "Shop". Without either, find_last_of gives npos, which plus 1 is 0,
        // and the whole source is the name.
        auto root = Begin(node, std::string(source.substr(source.find_last_of(":/") + 1)));
        Apply(node, *root);
        // Done for all components before any field is read, so a path given in the text replaces a
        // target found by name. The dynamic_cast to void* gives the start of the complete object,
        // from which the field offsets count.
        for (const auto& [component, fields] : unread)
            WireByName(component->componentClass->type, dynamic_cast<void*>(component), PartsOf(*component));
        for (const auto& [component, fields] : unread) {
            // Wire and Problem work from the current object: relative paths start there, and the
            // log names it.
            At(*component->sceneObject, component->ClassName());
            ReadJson(fields, component->componentClass->type, dynamic_cast<void*>(component), *this);
        }
        return root;
    }

private:
    std::unique_ptr<SceneObject> Begin(Json node, std::string name)
    {
        // A node that is only a text is itself the address of a template, and has no keys of its
        // own.
        const auto address = node.IsText() ? node : node["template"];
        const auto base = address.IsText() ? TakeAsset<Template>(Theme::Address(address.AsText())) : nullptr;
        if (address && !base)
            Log::Error("{}: the template {} leads nowhere", source, address.Print());
        // The sum runs over the whole reading, not over one copy, and is checked before copying.
        // After a base of 6,000 objects, a second of 5,000 makes 11,000 and throws.
        if (base && (copiedObjects += CountObjects(base->Root())) > MostCopiedObjects)
            throw JsonError(fmt::format("more than {} objects come from other templates", MostCopiedObjects));
        auto object = base ? TreeCopy::Of(base->Root()) : std::unique_ptr<SceneObject>(new SceneObject(""));
        // The node's own name comes first, then the one from the "+" key or the source; failing
        // both, the object keeps the name of the template it was copied from.
        if (node["name"].IsText())
            object->name = node["name"].AsText();
        else if (!name.empty())
            object->name = std::move(name);
        return object;
    }

    void Apply(Json node, SceneObject& object)
    {
        if (!node.IsObject()) {
            At(object, {});
            return Problem({}, "a node is an object");
        }
        const auto members = node.Members();
        // The order of the passes matters. Own keys come first, then new children, then changes
        // below, so that a "/" path can reach a child which a "+" key of the same node has just
        // added. The text comes last, as its label may be such a child.
        for (const auto& [key, value] : members)
            Tolerating(object, key, [&] { ApplyOwnKey(key, value, object); });
        object.transform.FieldsRead();
        for (const auto& [key, value] : members)
            if (key.starts_with('+'))
                Tolerating(object, key, [&] { AddChildren(key.substr(1), value, object); });
        for (const auto& [key, value] : members)
            if (key.starts_with('/'))
                Tolerating(object, key, [&] { ChangeBelow(key.substr(1), value, object); });
        if (const auto text = node["text"])
            Tolerating(object, "text", [&] { SetText(text, object); });
    }

    void ApplyOwnKey(std::string_view key, Json value, SceneObject& object)
    {
        // These keys have been used by Begin or have their turn in a later pass of Apply.
        if (key == "template" || key == "text" || key.starts_with('+') || key.starts_with('/'))
            return;
        if (IsComponentKey(key))
            SetComponent(key, value, object);
        else if (key == "at")
            object.transform.ReadPlace(value.AsText());
        else if (key == "name")
            object.name = value.AsText();
        else if (key == "active")
            object.isOn = value.AsBool();
        else if (key == "tag")
            object.tag = value.AsText();
        else if (key == "layer")
            object.layer = FromJson<std::int32_t>(value);
        else if (!ReadJsonField(key, value, TypeOf<Transform>::info, &object.transform, *this))
            throw JsonError("there is no such key");
    }

    void SetComponent(std::string_view className, Json fields, SceneObject& object)
    {
        const auto* known = ComponentClass::Find(className);
        if (!known)
            throw JsonError("there is no such class");
        auto* present = ComponentOf(object, className);
        // Goes to the component that the base template brought along, or to a new one. Hold is
        // used and not Attach, because hooks mustn't run while a template is being built. A value
        // that counts as none takes the inherited component away.
        if (fields)
            unread.emplace_back(present ? present : object.Hold(known->make()), fields);
        else if (present)
            TakeAway(present, object);
        if (fields.IsObject())
            for (const auto& [field, value] : fields.Members())
                if (value.IsNull())
                    NoteNullField(field, object);
    }

    // So that a link which is meant to be none can be told from one that was forgotten.
    static void NoteNullField(std::string_view field, SceneObject& object)
    {
        if (!object.Get<Intended>())
            object.Hold(ComponentClass::Make<Intended>());
        object.Get<Intended>()->nullFields.emplace_back(field);
    }

    void SetText(Json text, SceneObject& object)
    {
        // The object's own label is preferred; otherwise only a direct child of that name will do.
        SceneObject* label = ComponentOf(object, LabelName) ? &object : object.Find(LabelName).Get();
        if (!label)
            throw JsonError("it has no label, and no child \"Label\"");
        const std::int32_t id = text.IsText() ? TextId(text.AsText()) : FromJson<std::int32_t>(text);
        // A text is turned into its id, while a number is taken as the id. It then goes through
        // SetComponent as a small object with one field, so it is read after the fields that the
        // label was given earlier and wins over them.
        const auto fields = madeFields.emplace_back(fmt::format(R"({{"{}": {}}})", Template::textKey.field, id)).Root();
        SetComponent(Template::textKey.componentClass, fields, *label);
    }

    void TakeAway(Component* component, SceneObject& object)
    {
        // Must happen before the delete, or Read would later write fields into a component that is
        // gone.
        std::erase_if(unread, [component](const auto& entry) { return entry.first == component; });
        std::erase(object.components, component);
        delete component;
    }

    void AddChildren(std::string_view name, Json nodes, SceneObject& object)
    {
        if (LevelOf(object) >= MostLevels)
            throw JsonError(fmt::format("the tree has more than {} levels", MostLevels));
        // A single node counts as a list of one.
        for (const auto node : nodes.IsList() ? nodes.Items() : std::vector{nodes}) {
            auto* child = Begin(node, std::string(name)).release();
            // Adopted before its keys are applied: LevelOf counts the parents to limit the depth,
            // and the tree owns the child if something throws.
            object.Adopt(child);
            if (!node.IsText())
                Apply(node, *child);
        }
    }

    void ChangeBelow(std::string_view path, Json node, SceneObject& object)
    {
        // The target may come from a copied template, so a node can adjust what it inherits at any
        // depth.
        const auto target = Below(object, path);
        if (!target)
            throw JsonError("leads nowhere");
        Apply(node, *target);
    }

    // By a path, whose first name may stand at any depth.
    static Link<SceneObject> Below(const SceneObject& object, std::string_view path)
    {
        if (const auto direct = object.Find(path))
            return direct;
        // For "Desc/Icon" this looks for the first "Desc" at any depth and goes on to "Icon" from
        // there. Other objects called "Desc" aren't tried. With "Desc" alone the rest is empty,
        // and Find gives the start itself.
        const auto first = path.substr(0, path.find('/'));
        const auto start = object.FindBelow(first);
        return start ? start->Find(path.substr(std::min(path.size(), first.size() + 1))) : nullptr;
    }

    Link<SceneObject> Follow(std::string_view path) const
    {
        // A leading dot, as in "./Icon" or "../Close", ties the path to the current object,
        // without a search.
        if (path.starts_with('.'))
            return current->Find(path);
        // Searches outwards, so the nearest match wins: first below the current object, then that
        // object's own name, then the same for its parent, up to the top.
        for (auto* object = current; object; object = object->parent) {
            if (const auto found = Below(*object, path))
                return found;
            if (object->name == path)
                return object;
        }
        return nullptr;
    }

    void Wire(const Type& type, void* link, std::string_view path, std::string field) override
    {
        const auto target = path.empty() ? nullptr : Follow(path);
        // Also called without a target, which makes the link none and so undoes a match by name.
        // An empty path does this on purpose and isn't logged.
        if (!type.wire(link, target.Get(), nullptr) && !path.empty())
            Problem(field, fmt::format("\"{}\" {}", path, target ? "has no component of the field's class" : "leads nowhere"));
    }

    void Problem(std::string_view field, std::string_view reason) override
    {
        const auto* between = part.empty() || field.empty() ? "" : ", ";
        Log::Error("{}: {}: {}{}{}: {}", source, current->Path(), part, between, field, reason);
    }

    void At(SceneObject& object, std::string_view partOfIt)
    {
        current = &object;
        part = partOfIt;
    }

    void Tolerating(SceneObject& object, std::string_view key, const std::function<void()>& read)
    {
        At(object, {});
        try {
            read();
        } catch (const JsonError& error) {
            // Set again because `read` may have moved on to a child or another object before it
            // threw.
            At(object, {});
            Problem(key, error.what());
        }
    }

    std::string_view source;
    // In the order in which the keys were applied. A component may occur more than once, and the
    // later entry then wins for the fields that both name.
    std::vector<std::pair<Component*, Json>> unread;
    std::vector<JsonDocument> madeFields; // what some of `unread` point into
    std::size_t copiedObjects = 0;
    SceneObject* current = nullptr;
    std::string_view part;
};

namespace {

Ref<Template> ReadEntry(Pack& pack, std::string_view name, std::string_view extension)
{
    const auto text = pack.Read(fmt::format("{}{}", name, extension));
    // An entry that the pack doesn't give is simply none here. Errors in its text come as
    // exceptions from Parse.
    return text ? Template::Parse(*text, fmt::format("{}:{}", pack.Name(), name)) : nullptr;
}

} // namespace

Ref<Template> Template::Read(Pack& pack, std::string_view name)
{
    // A scene too can be what another is built on.
    auto made = ReadEntry(pack, name, ".prefab");
    return made ? made : ReadEntry(pack, name, ".scene");
}

Ref<Template> Template::Resolve(Json address)
{
    return ResolveAsset<Template>(Theme::Address(address.AsText()));
}

Ref<Template> Template::ReadScene(Pack& pack, std::string_view name)
{
    Ref<Template> scene;
    // Assigned within the guarded call, so the scene stays none when reading breaks off, and
    // ReplaceIfAsked then gives false.
    Guard(fmt::format("{}:{}", pack.Name(), name), [&] { scene = ReadEntry(pack, name, ".scene"); });
    return scene;
}

Ref<Template> Template::Parse(std::string_view text, std::string_view source)
{
    // Must live until Read returns, because `unread` holds nodes of this document.
    const JsonDocument document(text);
    return Ref<Template>::Make(TemplateReader(source).Read(document.Root()));
}
