/*
 * Builds sample arguments for the hero pass popups and for the event draw. The table at the end
 * pairs popup names with the functions that make their arguments, and a third value tells further
 * variants of one popup apart. Some arguments hold fixed values, while others are filled from the
 * rule data.
 */
#include "data/rules/shops/hero_passes.h"

#include "content/rows/event_rows.h"
#include "data/rules/events/events.h"
#include "engine/core/text_id.h"
#include "framework/popup_args/event_box.h"
#include "framework/popup_args/hero_pass.h"
#include "framework/popup_args/rewards.h"
#include "framework/popup_args/shop.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t SummitPass = 1;

Ref<PopupBoxArg> PremiumPromise()
{
    const auto promise = Ref<PBPopupBoxHeroPassBuyInfo>::Make();
    // Both lookups write into the lists that they are handed, so the argument must exist before
    // they run.
    BMResource::GetHeroPassMissionSpecialMainList(promise->specialItmeList);
    BMResource::GetHeroPassMissionGetAbleSpecialList(promise->specialGetAbleList);
    return promise;
}

Ref<PopupBoxArg> Help()
{
    const auto help = Ref<PBHelpContentHeroPass2>::Make();
    help->passType = SummitPass;
    help->strs = {"pass.help.order"_text, "pass.help.premium"_text, "pass.help.end"_text};
    return help;
}

Ref<PopupBoxArg> LackingPoints()
{
    const auto purchase = Ref<PBBuyHeroPass2Point>::Make();
    purchase->passType = SummitPass;
    return purchase;
}

// As a template parameter, the grade leaves a function without parameters for the table to hold;
// all three grades show the same 300 event cash.
template<std::int32_t Grade> Ref<PopupBoxArg> Drawn()
{
    const auto draw = Ref<PBGetRewardGachaEvent>::Make();
    draw->resourceList = {Amount(ResourceType::EventCash, 300)};
    draw->grade = Grade;
    return draw;
}

Ref<PopupBoxArg> FreshBoard()
{
    const auto question = Ref<PBResetEventGacha>::Make();
    // The price comes from the event rules, so the example follows a change in the data.
    question->cost = BMResource::eventRandomGainInfo().GetCost();
    return question;
}

const Popups popups{
    {"PopupBoxHeroPassBuyInfo"_popup, PremiumPromise},       {"PopupBoxHelpContentHeroPass2"_popup, Help},
    {"PopupBoxBuyHeroPass2Point"_popup, LackingPoints},      {"PopupboxGetRewardGachaEvent"_popup, Drawn<2>},
    {"PopupboxGetRewardGachaEvent"_popup, Drawn<1>, "rare"}, {"PopupboxGetRewardGachaEvent"_popup, Drawn<0>, "plain"},
    {"PopupBoxBuyResetEventGacha"_popup, FreshBoard},
};

} // namespace

} // namespace Examples
