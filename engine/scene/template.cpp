#include "engine/scene/template.h"

#include "engine/core/json/json.h"
#include "engine/core/log.h"
#include "engine/scene/tree_copy.h"

namespace {

// Far beyond any screen. Without them a few small templates that repeat each other would use up memory or stack.
constexpr std::size_t MostCopiedObjects = 10'000;
constexpr int MostLevels = 64;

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

} // namespace

// Builds all objects and components first and reads the components' fields afterwards, when links can be followed.
class TemplateReader final : TemplateReading {
public:
    explicit TemplateReader(std::string_view source) : source(source) {}

    std::unique_ptr<SceneObject> Read(Json node)
    {
        if (!node.IsObject())
            throw JsonError("a template is an object");
        auto root = Begin(node, std::string(source.substr(source.find_last_of(":/") + 1)));
        Apply(node, *root);
        for (const auto& [component, fields] : unread) {
            At(*component->sceneObject, component->ClassName());
            ReadJson(fields, component->componentClass->type, dynamic_cast<void*>(component), *this);
        }
        return root;
    }

private:
    std::unique_ptr<SceneObject> Begin(Json node, std::string name)
    {
        const auto address = node["template"];
        const auto base = address.IsText() ? TakeAsset<Template>(address.AsText()) : nullptr;
        if (address && !base)
            Log::Error("{}: the template {} leads nowhere", source, address.Print());
        if (base && (copiedObjects += CountObjects(base->Root())) > MostCopiedObjects)
            throw JsonError(fmt::format("more than {} objects come from other templates", MostCopiedObjects));
        auto object = base ? TreeCopy::Of(base->Root()) : std::unique_ptr<SceneObject>(new SceneObject(""));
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
        for (const auto& [key, value] : node.Members())
            Tolerating(object, key, [&] { ApplyOwnKey(key, value, object); });
        object.transform.FieldsRead();
        Tolerating(object, "components", [&] { AddComponents(node["components"], object); });
        Tolerating(object, "children", [&] { AddChildren(node["children"], object); });
        Tolerating(object, "set", [&] { ChangeBelow(node["set"], object); });
    }

    void ApplyOwnKey(std::string_view key, Json value, SceneObject& object)
    {
        if (key == "template" || key == "components" || key == "children" || key == "set")
            return;
        if (key == "name")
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

    void AddComponents(Json components, SceneObject& object)
    {
        for (const auto& [name, fields] : components.Members()) {
            const auto* known = ComponentClass::Find(name);
            const auto present = std::ranges::find(object.components, known, &Component::componentClass);
            if (!known)
                Problem(name, "there is no such class");
            else if (fields)
                unread.emplace_back(present != object.components.end() ? *present : object.Hold(known->make()), fields);
            else if (present != object.components.end())
                TakeAway(*present, object);
        }
    }

    void TakeAway(Component* component, SceneObject& object)
    {
        std::erase_if(unread, [component](const auto& entry) { return entry.first == component; });
        std::erase(object.components, component);
        delete component;
    }

    void AddChildren(Json children, SceneObject& object)
    {
        if (children && LevelOf(object) >= MostLevels)
            throw JsonError(fmt::format("the tree has more than {} levels", MostLevels));
        for (const auto node : children.Items()) {
            auto* child = Begin(node, {}).release();
            object.Adopt(child);
            Apply(node, *child);
        }
    }

    void ChangeBelow(Json changes, SceneObject& object)
    {
        for (const auto& [path, node] : changes.Members()) {
            At(object, "set");
            if (const auto target = Below(object, path))
                Apply(node, *target);
            else
                Problem(path, "leads nowhere");
        }
    }

    // By a path, whose first name may stand at any depth.
    static Link<SceneObject> Below(const SceneObject& object, std::string_view path)
    {
        if (const auto direct = object.Find(path))
            return direct;
        const auto first = path.substr(0, path.find('/'));
        const auto start = object.FindBelow(first);
        return start ? start->Find(path.substr(std::min(path.size(), first.size() + 1))) : nullptr;
    }

    Link<SceneObject> Follow(std::string_view path) const
    {
        if (path.starts_with('.'))
            return current->Find(path);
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
            At(object, {});
            Problem(key, error.what());
        }
    }

    std::string_view source;
    std::vector<std::pair<Component*, Json>> unread;
    std::size_t copiedObjects = 0;
    SceneObject* current = nullptr;
    std::string_view part;
};

namespace {

Ref<Template> ReadEntry(Pack& pack, std::string_view name, std::string_view extension)
{
    const auto text = pack.Read(fmt::format("{}{}", name, extension));
    return text ? Template::Parse(*text, fmt::format("{}:{}", pack.Name(), name)) : nullptr;
}

} // namespace

Ref<Template> Template::Read(Pack& pack, std::string_view name)
{
    return ReadEntry(pack, name, ".prefab");
}

Ref<Template> Template::ReadScene(Pack& pack, std::string_view name)
{
    Ref<Template> scene;
    Guard(fmt::format("{}:{}", pack.Name(), name), [&] { scene = ReadEntry(pack, name, ".scene"); });
    return scene;
}

Ref<Template> Template::Parse(std::string_view text, std::string_view source)
{
    const JsonDocument document(text);
    return Ref<Template>::Make(TemplateReader(source).Read(document.Root()));
}
