/*
 * Exercises the scene tree with objects built from small JSON templates: hooks, destruction,
 * copies, links, scene changes and damaged packs. HookProbe writes its hooks into one trace shared
 * by the whole file, so a test can compare an order of events as a single string. Take returns
 * what has gathered and empties the trace, which is why tests call it once just to drop the notes
 * of their setup. Hooks such as Start come only with a frame, so the calls of Frames between the
 * expectations are part of what is tested.
 */
#include "engine/core/files.h"
#include "engine/platform/application.h"
#include "engine/scene/method_call.h"
#include "engine/scene/template.h"
#include "support/engine_test.h"
#include "support/trace.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

Trace trace;

// Notes its hooks as the object's name and a letter.
struct HookProbe : Component {
    // A link inside a struct inside a vector, so that copying has to find links below the top
    // level of the fields.
    struct Slot {
        Link<SceneObject> place;
        FIELDS(place)
    };

    std::int32_t number = 0;
    Link<HookProbe> other;
    std::vector<Slot> slots;
    MethodCall call;
    FIELDS_OF(Component, number, other, slots, call)

    void Count(std::int32_t amount) { number += amount; }
    METHODS(Count)

    void Note(char hook)
    {
        // The note is written before act runs, so whatever act sets off appears in the trace after
        // its cause. An exception thrown by act leaves through the hook itself.
        trace(Object()->name + hook);
        if (hook == actsOn)
            act();
    }
    // Zero equals no hook's letter, so act is not called, and may stay empty, until On has set
    // both.
    char actsOn = 0;
    std::function<void()> act;

protected:
    void Created() override { Note('C'); }
    void Shown() override { Note('+'); }
    void Hidden() override { Note('-'); }
    void Start() override { Note('S'); }
    // Counted instead of noted: a letter for every frame would make the traces depend on the
    // number of frames.
    void Update() override { ++updates; }
    void Destroyed() override { Note('D'); }
    void ApplicationPaused(bool paused) override { Note(paused ? 'P' : 'R'); }
    void ApplicationQuits() override { Note('Q'); }

public:
    int updates = 0;
};
COMPONENT(HookProbe)

// Shows something of its own before the tree that it stands in is shown.
struct EagerProbe : Component {
    FIELDS_OF(Component)

protected:
    void Created() override
    {
        // The child gets its C and its + before the object it hangs on gets its own +, as the
        // trace "nC madeC made+ shown n+" shows.
        Object()->AddChild("made")->Add<HookProbe>();
        Object()->OnShown().Subscribe(this, trace.Noting("shown"));
    }
};
COMPONENT(EagerProbe)

class Objects : public EngineTest {
protected:
    // The trace outlives each test, so whatever the teardown of an earlier one noted is dropped
    // here.
    Objects() { trace.Take(); }

    // a, with the children b and c; all still without hooks.
    static Link<SceneObject> HiddenFamily()
    {
        return Build(R"({"name": "a", "active": false, "HookProbe": {}, "+b": {"HookProbe": {}}, "+c": {"HookProbe": {}}})");
    }
    static void On(Link<SceneObject> object, char hook, std::function<void()> act)
    {
        // Works from the next hook onwards, so an act for C must be set before the object is shown
        // for the first time.
        object->Get<HookProbe>()->actsOn = hook;
        object->Get<HookProbe>()->act = std::move(act);
    }
};

} // namespace

TEST_F(Objects, HooksRunInOrderAndAHiddenChildWaitsForItsOwn)
{
    const auto a = HiddenFamily();
    const auto c = a->Find("c");
    // The C of a runs before c has had its turn. Hiding c there holds back even its Created, until
    // the Start of b shows it.
    On(a, 'C', [c] { c->Show(false); });
    On(a->Find("b"), 'S', [c] {
        c->Show(true);
        // Thrown after c was shown: c must still get C, + and S within the same frame, and the
        // error must name component, hook and path.
        throw std::runtime_error("of a hook");
    });
    a->Show(true);
    EXPECT_EQ(trace.Take(), "aC bC a+ b+");
    Frames();
    EXPECT_EQ(trace.Take(), "aS bS cC c+ cS");
    EXPECT_THAT(TakeErrors(), UnorderedElementsAre("in HookProbe::Start on a/b: of a hook"));

    // Switching the component off and on brings - and +, but no second C or S.
    c->Get<HookProbe>()->SetEnabled(false);
    Frames(2);
    c->Get<HookProbe>()->SetEnabled(true);
    Frames();
    EXPECT_EQ(trace.Take(), "c- c+");
    // a is updated in all four frames, 1 + 2 + 1, while c misses the two in which its component is
    // off.
    EXPECT_EQ(std::pair(a->Get<HookProbe>()->updates, c->Get<HookProbe>()->updates), std::pair(4, 2));
}

TEST_F(Objects, DestructionIsImmediateEvenWhenAHookDestroysTheParent)
{
    const auto a = HiddenFamily();
    const auto b = a->Find("b");
    const Subject<> subject;
    a->Show(true);
    subject.Subscribe(a->Find("c")->Get<HookProbe>().Get(), [] {});
    // b's D destroys a while b is still being destroyed, so the hooks of a and c follow directly
    // on bD.
    On(b, 'D', [a] { a->Destroy(); });
    trace.Take();

    // The links to b are empty after Destroy, so the component is kept as a raw pointer to try a
    // subscription on behalf of a destroyed owner.
    auto* const survivor = b->Get<HookProbe>().Get();
    b->Destroy();
    // Must not take hold. HasSubscribers below covers this one as well as the earlier one, which
    // has to go together with c.
    subject.Subscribe(survivor, [] {});
    EXPECT_EQ(trace.Take(), "b- bD a- aD c- cD");
    EXPECT_TRUE(!a && !b && !survivor->Object() && !subject.HasSubscribers() && Scene::Root().ChildList().empty());
    EXPECT_THROW(a->Show(true), std::logic_error);
    Frames();
}

TEST_F(Objects, LinksOfACopyLeadIntoTheCopyAndOthersStay)
{
    // The links to icon and to the call's target lead to places within the row, while other leads
    // out of it to the parent.
    const auto list = Build(R"({"HookProbe": {},
        "+row": {"at": "5,6", "active": false,
            "HookProbe": {"number": 7, "other": "..", "slots": [{"place": "icon"}],
                "call": {"target": ".", "method": "Count", "argument": 3}},
            "+icon": {}}})");
    const auto copy = list->Find("row")->Copy(list);
    const auto probe = copy->Get<HookProbe>();
    // Adds 3 to the copy alone, 7 + 3 = 10, while the original keeps 7. That shows that the call's
    // target moved along to the copy.
    probe->call.Invoke();

    EXPECT_FALSE(copy->IsShown());
    EXPECT_EQ(copy->transform.AnchoredPosition(), (Vec2{5, 6}));
    EXPECT_EQ(probe->other, list->Get<HookProbe>());
    EXPECT_EQ(probe->slots.at(0).place, copy->Find("icon"));
    EXPECT_EQ(std::pair(probe->number, list->Find("row")->Get<HookProbe>()->number), std::pair(10, 7));
}

TEST_F(Objects, TemplatesThatNestOrMultiplyWithoutBoundsAreCutShort)
{
    std::vector<std::pair<std::string, std::string>> entries;
    std::string deep = "{}";
    // Each chain entry refers to the next, each twice entry has two children made from the next,
    // and deep nests 100 children within a single entry.
    for (int i = 0; i < 100; ++i) {
        entries.emplace_back(fmt::format("chain{}.prefab", i), fmt::format(R"({{"template": "pack:chain{}"}})", i + 1));
        entries.emplace_back(fmt::format("twice{}.prefab", i),
                             fmt::format(R"({{"+": ["pack:twice{0}", "pack:twice{0}"]}})", i + 1));
        deep = R"({"+": [)" + deep + "]}";
    }
    entries.emplace_back("deep.prefab", deep);
    OpenPack("pack", entries);

    // From twice85 only 15 doublings are left. That is shallow, yet asks for more than 30,000
    // objects, so it is the bound on their number that is met and not the one on depth.
    for (const auto& [name, reason] : {std::pair{"chain0", "chain of"}, {"twice85", "objects come"}, {"deep", "levels"}}) {
        EXPECT_TRUE(Build(fmt::format(R"({{"template": "pack:{}"}})", name)));
        EXPECT_THAT(TakeErrors(), testing::Contains(HasSubstr(reason)));
    }
}

TEST_F(Objects, ATemplateBuildsOnAnotherAndItsFaultsLeaveTheRestStanding)
{
    OpenPack("pack", {{"base.prefab", R"({"+inner": {"HookProbe": {"number": 1, "other": "."}}})"},
                      {"loop.prefab", R"({"template": "pack:loop"})"}});
    // "pack:Base" finds base.prefab, so case does not matter. "/inner" changes a child that the
    // template has made, while "+" adds a new one.
    const auto made = Build(R"({"template": "pack:Base", "colour": 1, "Unknown": {},
            "HookProbe": {"wrong": 1, "other": "nowhere", "slots": 4, "number": 5},
            "/inner": {"HookProbe": {"number": 2}},
            "+": "pack:loop"})");

    const auto inner = made->Find("inner")->Get<HookProbe>();
    // The outer 2 replaces the 1 of the base, inner keeps the link to itself that the base gave
    // it, and 5 is set in spite of the faulty fields beside it.
    EXPECT_EQ(std::tuple(inner->number, inner->other, made->Get<HookProbe>()->number), std::tuple(2, inner, 5));
    // The whole set is compared, in any order, so an additional error fails the test too. The last
    // two both come from the loop.
    EXPECT_THAT(TakeErrors(), UnorderedElementsAre(HasSubstr("colour"), HasSubstr("Unknown"), HasSubstr("HookProbe, field wrong"),
                                                   HasSubstr("\"nowhere\" leads nowhere"), HasSubstr("field slots"),
                                                   HasSubstr("refers to itself"), HasSubstr("\"pack:loop\" leads nowhere")));
}

TEST_F(Objects, ALinkThatIsNotGivenFindsTheNearestFittingObjectOfItsName)
{
    const auto made = Build(R"({"HookProbe": {},
        "+Other": {"HookProbe": {"other": null}, "+other": {"HookProbe": {}}},
        "+Far": {"HookProbe": {}, "+other": {"+OTHER": {"HookProbe": {}}}}})");

    const auto probe = [&](std::string_view path) { return made->Find(path)->Get<HookProbe>(); };
    // Objects deeper down have a fitting name as well, but Other is only one level below. Case is
    // ignored.
    EXPECT_EQ(probe(".")->other, probe("Other"));
    // A null that is written out counts as given, so no search takes place although a fitting
    // child exists.
    EXPECT_EQ(probe("Other")->other, nullptr);
    // Far/other has the name but no HookProbe, so the search goes past it to OTHER.
    EXPECT_EQ(probe("Far")->other, probe("Far/other/OTHER"));
}

TEST_F(Objects, ASceneIsReplacedBetweenFramesAndAFailedLoadLeavesItStanding)
{
    OpenPack("pack", {{"n.scene", R"({"HookProbe": {}})"}, {"broken.scene", "{"}});
    const auto old = Build(R"({"name": "o", "HookProbe": {}, "+kept": {}})");
    const auto kept = old->Find("kept");
    // kept is a child of old and still has to outlive it.
    kept->KeepAcrossScenes();
    Frames();
    trace.Take();

    Scene::OnSceneLoaded().Subscribe(&lifetime, trace.Noting("loaded"));
    RunAlways([]() -> Sequence {
        // The second load begins only when the first has answered, so "false" belongs to the first
        // frame and the whole replacement to the second.
        trace(co_await Scene::LoadScene("pack", "broken"));
        trace(co_await Scene::LoadScene("pack", "n"));
    });
    Frames();
    EXPECT_EQ(trace.Take(), "false");
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr("pack:broken: malformed JSON")));
    Frames();
    EXPECT_EQ(trace.Take(), "o- oD nC n+ loaded nS true");
    EXPECT_TRUE(kept && !old);
}

TEST_F(Objects, ASceneWaitsForItsPreparationAndItsTopStartsFirst)
{
    OpenPack("pack", {{"n.scene", R"({"HookProbe": {}, "EagerProbe": {}})"}});
    bool isPreparing = true;
    // The predicate reads a local variable by reference, so the change has to be over before the
    // test returns.
    Scene::WaitWhile([&] { return isPreparing; });
    Scene::LoadScene("pack", "n");
    Frames(3);
    EXPECT_TRUE(Scene::IsChanging());
    isPreparing = false;
    Frames();
    EXPECT_EQ(trace.Take(), "nC madeC made+ shown n+ nS madeS");
}

TEST_F(Objects, ApplicationHooksReachWhatWasCreatedHiddenOrNot)
{
    // Without its inactive parent b is shown and thereby created, then hidden again. a and c were
    // never created, so only b answers below.
    HiddenFamily()->Find("b")->SetParent(nullptr);
    Scene::Root().Find("b")->Show(false);
    trace.Take();
    Application::Handle({.kind = WindowEvent::Kind::Paused});
    Application::Handle({.kind = WindowEvent::Kind::Resumed});
    Application::ShutDown();
    EXPECT_EQ(trace.Take(), "bP bR bQ bD");
}

TEST_F(Objects, AHandlersErrorNamesItsPlaceItsOwnerAndWhatWasNone)
{
    const auto probe = HiddenFamily()->Find("b")->Get<HookProbe>();
    // Of(1) has its value already, so the handler runs within Subscribe. No object is named other,
    // which leaves that link empty.
    Load<int>::Of(1).Subscribe(probe.Get(), [probe] { probe->other->Count(1); });
    EXPECT_THAT(TakeErrors(),
                UnorderedElementsAre(testing::ContainsRegex(
                    R"(TestBody \(scene_test.cpp:[0-9]+\), for HookProbe on a/b: .*HookProbe used while none in 0x)")));
}

TEST_F(Objects, APackCutOrDamagedAnywhereGivesTheWholeEntryOrNothing)
{
    const std::string text = R"({"name": "a template long enough to be compressed, compressed, compressed"})";
    const auto path = OpenPack("pack", {{"a.prefab", text}});
    const auto whole = *Files::Read(path);
    // Every third position is tried in two ways: the file cut off there, and the file with some
    // bits of that byte flipped.
    for (std::size_t at = 0; at < whole.size(); at += 3) {
        auto flipped = whole;
        flipped[at] ^= 0x55;
        for (const auto& broken : {whole.substr(0, at), flipped}) {
            Files::Write(path, broken);
            const auto pack = Pack::Open("pack", path);
            // A pack that does not open and an entry that is not found both count as passed. Only
            // an entry that reads as some other text fails.
            EXPECT_EQ(pack ? pack->Read("a.prefab").value_or(text) : text, text) << at;
        }
    }
    EXPECT_THAT(TakeErrors(), Not(IsEmpty()));
}
