#include "engine/scene/pack.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "support/engine_test.h"

namespace {

using testing::ElementsAre;

constexpr const char* Knight = R"({
    "bones": [{"name": "root", "position": [10, 0]}, {"name": "arm", "parent": "root", "position": [0, 50]}],
    "slots": [{"name": "hand", "bone": "arm", "attachment": "open"}, {"name": "body", "bone": "root", "attachment": "coat"}],
    "skins": [
        {"name": "default", "attachments": [
            {"slot": "hand", "name": "open", "sprite": "res:theme/white"},
            {"slot": "hand", "name": "fist", "sprite": "res:theme/white"},
            {"slot": "body", "name": "coat", "sprite": "res:theme/white"}]},
        {"name": "winter", "attachments": [{"slot": "body", "name": "coat", "sprite": "res:theme/disc"}]}],
    "animations": [
        {"name": "Wait", "duration": 0.5},
        {"name": "Still"},
        {"name": "Bow",
         "bones": [{"bone": "root", "rotation": [{"time": 0, "value": 0}, {"time": 1, "value": 180}]}],
         "slots": [{"slot": "hand", "attachment": [{"time": 0.5, "value": "fist"}],
                    "color": [{"time": 0, "value": "#FFFFFF00"}, {"time": 1, "value": "#FFFFFF"}]}],
         "order": [{"time": 0.5, "value": ["hand"]}]}]})";

class SkeletonGraphicTest : public EngineTest {
protected:
    SkeletonGraphicTest()
    {
        OpenPack("units", {{"knight.asset", Knight}});
        figure = Build(R"({"SkeletonGraphic": {"skeletonData": "units:knight"}})")->Get<SkeletonGraphic>();
    }

    PlayOptions Noted(const std::string& name, bool loop = false)
    {
        return {.loop = loop,
                .onComplete = [=, this] { events.push_back(name + " complete"); },
                .onEnd = [=, this] { events.push_back(name + " end"); }};
    }

    std::vector<std::string> TakeEvents() { return std::exchange(events, {}); }

    Link<SkeletonGraphic> figure;
    std::vector<std::string> events;
};

TEST_F(SkeletonGraphicTest, PosesBonesSlotsAndOrderFromTheKeys)
{
    const SkeletonData& data = *figure->GetSkeletonData();
    SkeletonPose pose;
    pose.Set(data, data.FindSkin("winter"), data.FindAnimation("Bow"), 0.5f);
    EXPECT_NEAR(pose.bones[1].origin.x, -40, 0.01);
    EXPECT_NEAR(pose.bones[1].origin.y, 0, 0.01);
    EXPECT_EQ(pose.slots[0].attachment->picture->name, "disc");
    EXPECT_EQ(pose.slots[1].attachment->name, "fist");
    EXPECT_EQ(pose.slots[1].color.a, 0.5f);

    pose.Set(data, nullptr, data.FindAnimation("Bow"), 0.4f);
    EXPECT_EQ(pose.slots[0].attachment->name, "open");
    EXPECT_THROW(figure->SetSkin("summer"), std::invalid_argument);
}

TEST_F(SkeletonGraphicTest, CompletesEachRunAndEndsOnceWhenReplaced)
{
    EXPECT_EQ(figure->Play("Wait", Noted("wait", true)), 0.5f);
    Frame::Step(1.1);
    EXPECT_EQ(figure->Play("Fly", Noted("fly")), 0);
    figure->Play("Bow", Noted("bow"));
    EXPECT_THAT(TakeEvents(), ElementsAre("wait complete", "wait complete", "fly complete", "fly end", "wait end"));

    Pass(3);
    EXPECT_THAT(TakeEvents(), ElementsAre("bow complete"));
    figure->SetSkeletonData(nullptr);
    figure->Initialize();
    EXPECT_EQ(figure->Play("Bow", Noted("none")), 0);
    EXPECT_THAT(TakeEvents(), ElementsAre("bow end"));
}

TEST_F(SkeletonGraphicTest, AQueueCarriesTheTimeOverAndSkipsWhatIsMissing)
{
    figure->Play("Bow", {.startTime = 0.5f, .speed = 2});
    figure->Queue("Fly", Noted("fly"));
    figure->Queue("Wait", Noted("wait"));
    figure->Queue("Still", {.loop = true});
    Frame::Step(0.7);
    EXPECT_EQ(figure->CurrentAnimation(), "Wait");
    Frame::Step(0.1);
    EXPECT_EQ(figure->CurrentAnimation(), "Still");
    EXPECT_THAT(events, ElementsAre("wait complete", "wait end"));
}

TEST_F(SkeletonGraphicTest, ACallbackMayReplaceItsAnimationAndOnlyRealTimeRunsInAPause)
{
    figure->Play("Wait", {.loop = true, .onComplete = [this] { figure->Play("Bow", Noted("bow")); }});
    Clock::SetPaused(true);
    Pass(2);
    EXPECT_EQ(figure->CurrentAnimation(), "Wait");
    figure->SetRealTime(true);
    Pass(2);
    EXPECT_THAT(events, ElementsAre("bow complete"));
}

TEST_F(SkeletonGraphicTest, BrokenDataIsNoneAndNamesItsFault)
{
    const std::pair<const char*, const char*> cases[] = {
        {R"({"bones": [{"name": "a", "parent": "a"}]})", "behind its parent"},
        {R"({"slots": [{"name": "s", "bone": "leg"}]})", "leg"},
        {R"({"animations": [{"order": [{"value": ["cape"]}]}]})", "cape"},
        {R"({"animations": [{"name": "Back", "order": [{"time": 2}, {"time": 1}]}]})", "Back"},
    };
    for (const auto& [text, fault] : cases) {
        OpenPack("broken", {{"figure.asset", text}});
        EXPECT_FALSE(TakeAsset<SkeletonData>("broken:figure"));
        EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr(fault)));
    }
}

} // namespace
