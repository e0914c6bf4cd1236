#pragma once

#include "engine/scene/component.h"

class Label;
struct BRUnitInfo;

// Attack, defence, HP and speed as the screens show them: with equipment and lasting passives, cut to whole numbers.
using MainStats = std::array<std::int32_t, 4>;
MainStats MainStatsOf(const Ref<BRUnitInfo>& hero);

// The four main stats of a hero, who need not be the player's. Template: "common:MainStatsUI", two by two in any rectangle.
class MainStatsUI : public Component {
public:
    Link<Label> strCurrentAP, strCurrentDP, strCurrentHP, strCurrentSpeed;
    std::vector<Link<Label>> gainTexts; // in the same order
    FIELDS_OF(Component, strCurrentAP, strCurrentDP, strCurrentHP, strCurrentSpeed, gainTexts)

    void Show(const Ref<BRUnitInfo>& hero);
    // The stats of `after`, each with what it has gained since `before`.
    void Show(const Ref<BRUnitInfo>& before, const Ref<BRUnitInfo>& after);
    // The same as a passing effect, from the values on show: they count up, and their gains come and go.
    void GrowTo(const Ref<BRUnitInfo>& hero);

private:
    std::array<Link<Label>, 4> ValueTexts() const { return {strCurrentAP, strCurrentDP, strCurrentHP, strCurrentSpeed}; }
    void Draw(const MainStats& before, const MainStats& after);

    MainStats shown{};
};
