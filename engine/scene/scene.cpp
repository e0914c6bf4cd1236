/*
 * Keeps at most one scene request and carries it out when the frame calls ReplaceIfAsked. The
 * request waits there until its scene has been read and isPreparing gives false; then what isn't
 * kept is destroyed and the new tree instantiated. Loads are answered by the scheduler in the next
 * frame, after the replacement is over.
 */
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
    Ref<Template> scene; // once it is read
};

struct State {
    std::string name;
    std::optional<Request> request;
    std::function<bool()> isPreparing = [] { return false; };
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
    // The list holds links of its own, so the tree may shrink while it is walked. A link is none
    // when the hook of an earlier object has destroyed that one too.
    for (const auto& object : Root().Children())
        if (object && !object->IsKept())
            object->Destroy();
}

void Replace(const Template& scene, const std::string& name)
{
    state->isReplacing = true;
    DestroyAllNotKept();
    state->name = name;
    if (const auto top = scene.Instantiate(nullptr))
        Lifecycle::StartFirst(*top);
    state->isReplacing = false;
    state->loaded.Publish(name);
}

} // namespace

SceneObject& Root()
{
    return Lifecycle::Root();
}

const std::string& Name()
{
    return state->name;
}

Link<SceneObject> FindByTag(std::string_view tag)
{
    for (auto* object : Root().Tree(SceneObject::Search::ShownOnly))
        if (object->tag == tag)
            return object;
    return nullptr;
}

Load<bool> LoadScene(std::string_view pack, std::string name)
{
    // The new request is in place before the older load is told false, even when both name the
    // same scene.
    if (const auto older = std::exchange(state->request, Request{Pack::Find(pack), std::move(name), {}, {}}))
        Answer(older->result, false);
    return state->request->result;
}

Stream<std::string> OnSceneLoaded()
{
    return state->loaded;
}

bool IsChanging()
{
    return state->request || state->isReplacing;
}

void WaitWhile(std::function<bool()> isPreparing)
{
    state->isPreparing = std::move(isPreparing);
}

void ReplaceIfAsked()
{
    auto& asked = state->request;
    if (!asked)
        return;
    // Read once, then held in the request while later frames wait. A scene that couldn't be read
    // doesn't wait.
    if (!asked->scene && asked->pack)
        asked->scene = Template::ReadScene(*asked->pack, asked->name);
    if (asked->scene && state->isPreparing())
        return;

    // Taken out before hooks run, so a LoadScene called during Replace is a new request and stays
    // for the next frame.
    const Request request = *std::exchange(asked, std::nullopt);
    Answer(request.result, bool(request.scene));
    if (request.scene)
        Replace(*request.scene, request.name);
    else
        Log::Error("the scene {} can't be loaded", request.name);
}

} // namespace Scene
