/*
 * Measures the ranking list with 100 made-up rankers: first the slowest frame while its rows are
 * made, then the frames of steady scrolling. The rankers borrow the signed-in player's heroes, so
 * no server has to supply them.
 */
#include "base/records/arenas/br_contents_ranker.h"
#include "bench/screen_measures.h"
#include "screens/rankings/contents_rank_scroll_view.h"

namespace {

constexpr std::int32_t RankerCount = 100, HeroesOfRanker = 7;
constexpr int ScrolledFrames = 4 * 60;
constexpr float ScrollSpeed = 2500;

std::vector<Ref<BRContentsRanker>> MadeUpRankers()
{
    // The list must not be empty, since its size is the divisor below. AsVeteran has signed a
    // player in by then.
    const auto heroes = BMUserInfo::GetUnitList();
    std::vector<Ref<BRContentsRanker>> rankers;
    for (std::int32_t rank = 1; rank <= RankerCount; ++rank) {
        const auto ranker =
            Ref<BRContentsRanker>::Of({.Rank = rank, .Nickname = fmt::format("Ranker {}", rank), .iGarde = 1 + rank % 7});
        // Each ranker starts one hero further on and wraps round: with 10 heroes, rank 5 gets 5 to
        // 9, then 0 and 1.
        for (std::int32_t i = 0; i < HeroesOfRanker; ++i)
            ranker->vecPartyUnitInfo.push_back(heroes[(rank + i) % heroes.size()]);
        ranker->RepresentProfile = ranker->vecPartyUnitInfo.front()->ID;
        rankers.push_back(ranker);
    }
    return rankers;
}

void RankingScrolls(benchmark::State& state)
{
    AsVeteran(state, true, [&](LocalServers& servers) {
        TimedSceneChange(SceneType::EContentsRanking);
        TimedStep();
        servers.AwaitReplies();
        TimedStep();

        const auto list = Scene::Root().FindBelow("WorldArenaScrollview")->Get<ContentsRankScrollView>();
        Scene::Root().FindBelow("ArenaScrollview")->Show(false);
        list->Object()->Show(true);
        list->SetItemList(MadeUpRankers());
        double worst = 0;
        // The rows come over several frames, so the slowest single frame is kept, not the sum.
        while (std::ssize(list->item) < RankerCount)
            worst = std::max(worst, TimedStep());
        state.counters["worst frame of filling"] = worst;

        std::vector<double> times;
        // The speed is set again in each of the 240 frames, so the list doesn't slow down while it
        // is measured.
        for (int frame = 0; frame < ScrolledFrames; ++frame)
            times.push_back(TimedStep([list] { list->scrollRect->SetVelocity({0, ScrollSpeed}); }));
        ReportFrames(state, times);
    });
    state.SetLabel("95 % of frames 16.7 ms");
}
BENCHMARK(RankingScrolls)->Apply(Once);

} // namespace
