/*
 * Measures three basic costs of the engine, each by itself: making a tree from a parsed template,
 * reading rows from JSON, and a frame that resumes one sequence while others wait. The reading has
 * a peer that walks the same text with simdjson alone, as a measure of what the rows themselves
 * add.
 */
#include "engine/core/json/json.h"
#include "engine/scene/frame.h"
#include "engine/scene/template.h"

#include <benchmark/benchmark.h>
#include <simdjson.h>

namespace {

struct BenchPart : Component {
    std::int32_t number = 0;
    std::string text;
    Color color;
    Link<SceneObject> other;
    FIELDS_OF(Component, number, text, color, other)
};
COMPONENT(BenchPart)

void MakeTreeOf200Components(benchmark::State& state)
{
    // Doubled braces are literal ones to fmt, and the comma goes before each child but the first:
    // i = 1 adds a comma and then the object n1.
    std::string children;
    for (int i = 0; i < 200; ++i)
        children += fmt::format(R"({}{{"name": "n{}", "BenchPart": {{"text": "label", "other": ".."}}}})", i ? "," : "", i);
    const auto tree = Template::Parse(R"({"+": [)" + children + "]}", "bench");
    for (auto _ : state) {
        const auto made = tree->Instantiate(nullptr);
        // Only Instantiate is timed. The tree is taken down with the clock stopped, so that trees
        // do not pile up from pass to pass.
        state.PauseTiming();
        made->Destroy();
        Frame::Step(0);
        state.ResumeTiming();
    }
    state.SetLabel("300 us");
    Frame::ShutDown();
}
BENCHMARK(MakeTreeOf200Components)->Unit(benchmark::kMicrosecond);

struct WideRow {
    std::int32_t id = 1001, nameID = 910001, grade = 3, level = 40, role = 2, element = 5, price = 125000, group = -1;
    // Beyond the 2,147,483,647 of 32 bits, so the reader has to take the 64-bit way as well.
    std::int64_t amount = 3'000'000'000;
    float ratio = 0.25f, speed = 1.5f;
    std::string file = "unit_1001";
    FIELDS(id, nameID, grade, level, role, element, price, group, amount, ratio, speed, file)
};

void Read10000Rows(benchmark::State& state)
{
    const auto text = ToJson(std::vector<WideRow>(10'000));
    for (auto _ : state)
        benchmark::DoNotOptimize(FromJson<std::vector<Ref<const WideRow>>>(text));
    state.SetLabel("2 x Read10000RowsPeerOnDemand");
}
BENCHMARK(Read10000Rows)->Unit(benchmark::kMillisecond);

void Read10000RowsPeerOnDemand(benchmark::State& state)
{
    // simdjson reads a little past the end of its input and so needs padded text.
    const simdjson::padded_string text(ToJson(std::vector<WideRow>(10'000)));
    for (auto _ : state) {
        simdjson::ondemand::parser parser;
        auto document = parser.iterate(text);
        for (auto row : document.get_array())
            for (auto member : row.get_object()) {
                benchmark::DoNotOptimize(member.unescaped_key().value());
                // On-demand values are parsed only when asked for, so each one is fetched by its
                // type; without that the peer would skip most of the work.
                simdjson::ondemand::value value = member.value();
                if (value.type() == simdjson::ondemand::json_type::string)
                    benchmark::DoNotOptimize(value.get_string().value());
                else
                    benchmark::DoNotOptimize(value.get_number().value());
            }
    }
}
BENCHMARK(Read10000RowsPeerOnDemand)->Unit(benchmark::kMillisecond);

// One sequence goes on in each frame, while so many others wait.
void ResumeOneAmongWaiting(benchmark::State& state)
{
    // At 0.02 s a frame these would wake after five billion frames, so they wait throughout the
    // measurement.
    for (int i = 0; i < state.range(0); ++i)
        RunAlways([]() -> Sequence { co_await Seconds(1e8); });
    RunAlways([]() -> Sequence {
        for (;;)
            co_await NextFrame();
    });
    for (auto _ : state)
        Frame::Step(0.02);
    Frame::ShutDown();
}
// If waiting sequences cost nothing in a frame, both arguments give about the same time.
BENCHMARK(ResumeOneAmongWaiting)->Arg(10)->Arg(100'000);

} // namespace
