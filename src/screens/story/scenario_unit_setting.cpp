/*
 * Keeps a line-up of figures and works out where they stand and how they look. ActionInit loads
 * and hides them, and Steps waits until they are loaded. Later actions use the same line-up: Named
 * finds their figures, InitUnitPosition spreads them over the stage, and SetOtherActorDark brings
 * out the speakers. The order of unitList decides who stands further left.
 */
#include "screens/story/scenario_unit_setting.h"

#include "engine/ui/tweens.h"

COMPONENT(ScenarioUnitSetting)

namespace {

constexpr float Ground = -150;
constexpr float OutOfSight = -50'000;
constexpr float ListenerScale = 0.9f;
constexpr double MoveSeconds = 0.2;

// There are places for one to four figures. A larger count also gets the four, and PlaceAt sends
// the surplus far off the stage: with five figures, the fifth goes to x = -50000.
std::vector<float> PlacesFor(std::size_t count)
{
    switch (count) {
    case 1: return {15};
    case 2: return {-360, 390};
    case 3: return {-360, 15, 390};
    default: return {-460, -160, 140, 440};
    }
}

float PlaceAt(const std::vector<float>& places, std::size_t index)
{
    return index < places.size() ? places[index] : OutOfSight;
}

bool Contains(const ScenarioFigures& list, const Link<UnitDetailSkeletonHelper>& figure)
{
    return std::ranges::count(list, figure) > 0;
}

} // namespace

ScenarioFigures ScenarioUnitSetting::Named(const std::vector<std::string>& names) const
{
    ScenarioFigures named;
    for (const auto& name : names) {
        // A name that nobody bears is left out, and the result follows the order of the names, so
        // the first speaker found is at the front.
        const auto found = std::ranges::find_if(unitList, [&](const auto& figure) { return figure->Object()->name == name; });
        if (found != unitList.end())
            named.push_back(*found);
    }
    return named;
}

// Spreads out those who are shown and those in the list, who may still be hidden. Listed figures
// are set down at once, so a caller can read their places right away; the others slide. If A and C
// are on and B is listed between them, B is put at 15 while A and C slide to -360 and 390.
void ScenarioUnitSetting::InitUnitPosition(const ScenarioFigures& list)
{
    const auto takesPlace = [&](const auto& figure) { return figure->Object()->IsOn() || Contains(list, figure); };
    const auto places = PlacesFor(static_cast<std::size_t>(std::ranges::count_if(unitList, takesPlace)));
    std::size_t index = 0;
    for (const auto& figure : unitList) {
        if (!takesPlace(figure))
            continue;
        // The index advances only for figures that take a place, so hidden ones leave no gap.
        const Vec2 place{PlaceAt(places, index++), Ground};
        if (Contains(list, figure))
            figure->Object()->transform.SetAnchoredPosition(place);
        else
            Tweens::MoveAnchored(figure->Object(), place, MoveSeconds);
    }
}

void ScenarioUnitSetting::SetOtherActorDark(const ScenarioFigures& speakers, UnitDetailSpineAniType animation, bool voice)
{
    for (const auto& figure : unitList) {
        const bool speaks = Contains(speakers, figure);
        Tweens::Scale(figure->Object(), speaks ? 1 : ListenerScale, MoveSeconds);
        if (speaks) {
            figure->SetOriginalMaterial();
            // Speakers go to the end of the sibling order and listeners to its start, so speakers
            // lie in front. The places don't suffer, as they follow unitList.
            figure->Object()->MoveToLast();
            figure->SetAnimation(animation, voice);
        } else {
            figure->SetDark();
            figure->Object()->MoveToFirst();
            figure->StopAnimation();
        }
    }
}

void ScenarioUnitSetting::ActionInit(Link<SceneObject>)
{
    // Starting places for the full line-up. InitUnitPosition works them out anew when figures
    // enter.
    const auto places = PlacesFor(unitList.size());
    for (std::size_t i = 0; i < unitList.size(); ++i) {
        const auto& figure = unitList[i];
        figure->SetDetailSkeleton(figure->detailID, UnitDetailSpineAniType::S_Wait, /*bShadow=*/false);
        figure->Object()->transform.SetAnchoredPosition({PlaceAt(places, i), 0});
        figure->Object()->transform.SetLocalScale(ListenerScale);
        figure->Object()->Show(false);
    }
    Object()->Show(false);
}

// Nobody enters before his picture is there.
Sequence ScenarioUnitSetting::Steps(Link<ScenarioUnitSetting>)
{
    Object()->Show(true);
    co_await Seconds(MoveSeconds);
    co_await Until([this] { return std::ranges::none_of(unitList, [](const auto& figure) { return figure->IsLoading(); }); });
    // Whoever is dark and still here stays so until a line makes him speak.
    for (const auto& figure : unitList) {
        figure->SetDark();
        figure->StopAnimation();
    }
}
