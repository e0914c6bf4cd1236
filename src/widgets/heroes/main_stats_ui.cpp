/*
 * Shows four stats of a hero: plain, with the gain since another record, or growing from the
 * values on show. Each way goes through Draw, which stops old tweens, writes the final state at
 * once and keeps it in `shown`; GrowTo then lays its tweens over that.
 */
#include "widgets/heroes/main_stats_ui.h"

#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/abilities.h"
#include "engine/core/format.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/extensions/numbers.h"

COMPONENT(MainStatsUI)

namespace {

constexpr double CountSeconds = 0.4;
constexpr double PopSeconds = 0.25;
constexpr double GainStaySeconds = 1.4;
constexpr double GainFadeSeconds = 0.3;

// A gain stands on a plate of its own.
Link<CanvasGroup> PlateOf(const Label& gain)
{
    return gain.Object()->GetAbove<CanvasGroup>();
}

} // namespace

MainStats MainStatsOf(const Ref<BRUnitInfo>& hero)
{
    using enum EUnitAbilityType;
    const auto record = BRUnitInfoAndItem::CreateUnitInfo(hero);
    const auto whole = [&](EUnitAbilityType type) { return Truncate(BMUnit::GetTotalAbilityPassiveView(type, record)); };
    // The order must match ValueTexts() and `gainTexts`, which are read with the same index.
    return {whole(AP), whole(Armor), whole(HP), whole(SPEED)};
}

void MainStatsUI::Show(const Ref<BRUnitInfo>& hero)
{
    const MainStats stats = MainStatsOf(hero);
    // Compared with themselves the stats have no gain, so Draw hides every plate.
    Draw(stats, stats);
}

void MainStatsUI::Show(const Ref<BRUnitInfo>& before, const Ref<BRUnitInfo>& after)
{
    Draw(MainStatsOf(before), MainStatsOf(after));
}

void MainStatsUI::GrowTo(const Ref<BRUnitInfo>& hero)
{
    // Copied first, because Draw overwrites `shown`.
    const MainStats before = shown;
    Draw(before, MainStatsOf(hero));
    for (std::size_t i = 0; i < shown.size(); ++i) {
        // An unchanged stat has its plate hidden by Draw and needs no tweens.
        if (shown[i] == before[i])
            continue;
        const auto value = ValueTexts()[i];
        Tween::To(value.Get(), "count", before[i], shown[i], CountSeconds,
                  [value](std::int32_t number) { value->SetText(BromExtentions::ValueToString(number)); });
        const auto plate = PlateOf(*gainTexts[i]);
        plate->Object()->transform.SetLocalScale(0.4f);
        Tweens::Scale(plate->Object(), 1, PopSeconds).SetEase(Ease::OutBack);
        Tweens::Fade(plate, 0, GainFadeSeconds).SetDelay(GainStaySeconds).OnComplete([plate] { plate->Object()->Show(false); });
    }
}

void MainStatsUI::Draw(const MainStats& before, const MainStats& after)
{
    shown = after;
    for (std::size_t i = 0; i < shown.size(); ++i) {
        const auto value = ValueTexts()[i];
        const auto plate = PlateOf(*gainTexts[i]);
        // A count left over from GrowTo would go on overwriting the text, and a fade would hide a
        // plate just shown.
        Tween::KillAllOn(value.Get());
        Tween::KillAllOn(plate.Get());
        // Widened before the subtraction, which could overflow 32 bits for values far apart.
        const std::int64_t gain = std::int64_t(after[i]) - before[i];
        value->SetText(BromExtentions::ValueToString(after[i]));
        // Going from 100 to 130 reads "+30", and back again "-30". A zero is never seen, as its
        // plate is hidden below.
        gainTexts[i]->SetText(FormatNumber(gain, "+#;-#"));
        plate->Object()->Get<Graphic>()->SetColor(Color::Named(gain > 0 ? "moss" : "fireText"));
        plate->SetAlpha(1);
        plate->Object()->Show(gain != 0);
    }
}
