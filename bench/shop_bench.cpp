/*
 * Fills the daily shop up to 100 goods, enters the store and times the opening of that shop's tab,
 * without a window. The goods are made up before the scene is loaded, so the scene finds them in
 * place.
 */
#include "bench/screen_measures.h"

#include "base/records/shops/br_script_shop_info.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/ui/controls/toggle.h"
#include "widgets/shop/shop_form_scroll_view.h"

namespace {

constexpr std::int32_t DailyShop = 11;
constexpr std::size_t GoodsCount = 100;

void MakeUpGoods()
{
    const auto stocked = BMUserInfo::GetShopList(DailyShop);
    for (std::size_t i = stocked.size(); i < GoodsCount; ++i) {
        // At least one article must be in stock to copy from. The inner record is cloned as well,
        // or the new GoodsUID would reach the original.
        const auto goods = stocked[i % stocked.size()].Clone();
        goods->info = goods->info.Clone();
        goods->info->GoodsUID = 1'000'000 + static_cast<std::int32_t>(i);
        BMUserInfo::State().ShopScriptInfo.Add(goods->info->GoodsUID, goods);
    }
}

// The frame of the press, in which all cells are made, and the next, in which they start.
double OpenTab(std::string_view tab)
{
    const double work = TimedStep([tab] { Scene::Root().FindBelow(tab)->Get<Toggle>()->Press(); });
    return work + TimedStep();
}

void ShopTab(benchmark::State& state)
{
    AsVeteran(state, false, [&] {
        MakeUpGoods();
        TimedSceneChange(SceneType::EStore);
        TimedStep();
        state.counters["tab of 100 goods"] = OpenTab("Tab11");
    });
    state.SetLabel("tab of 100 goods 50 ms");
}
BENCHMARK(ShopTab)->Apply(Once);

} // namespace
