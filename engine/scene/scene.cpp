#include "engine/scene/scene.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/scene/lifecycle.h"
#include "engine/scene/template.h"

namespace Scene {
namespace {

struct Request {
    Ref<Pack> pack;
    std::string name;
    Load<bool> result;
};

struct State {
    std::string name;
    std::optional<Request> request;
    bool isReplacing = false;
    Subject<std::string> loaded;
};
Managed<State> state;

void Answer(const Load<bool>& result, bool success)
{
    Scheduler::InNextFrame([result, success] { result.Deliver(success); });
}

void DestroyAllNotKept()
{
    for (const auto& object : Root().Children())
        if (object && !object->IsKept())
            object->Destroy();
}

} // namespace

SceneObject& Root() { return Lifecycle::Root(); }

const std::string& Name() { return state->name; }

Link<SceneObject> FindByTag(std::string_view tag)
{
    for (auto* object : Root().Tree(SceneObject::Search::ShownOnly))
        if (object->tag == tag)
            return object;
    return nullptr;
}

Load<bool> LoadScene(std::string_view pack, std::string name)
{
    if (const auto older = std::exchange(state->request, Request{Pack::Find(pack), std::move(name), {}}))
        Answer(older->result, false);
    return state->request->result;
}

Stream<std::string> OnSceneLoaded() { return state->loaded; }

bool IsChanging() { return state->request || state->isReplacing; }

void ReplaceIfAsked()
{
    const auto request = std::exchange(state->request, std::nullopt);
    if (!request)
        return;
    const auto scene = request->pack ? Template::ReadScene(*request->pack, request->name) : nullptr;
    Answer(request->result, bool(scene));
    if (!scene)
        return Log::Error("the scene {} can't be loaded", request->name);

    state->isReplacing = true;
    DestroyAllNotKept();
    state->name = request->name;
    scene->Instantiate(nullptr);
    state->isReplacing = false;
    state->loaded.Publish(request->name);
}

} // namespace Scene
