/*
 * Runs the row of tabs: it publishes the type of a tab that is switched on, spaces the tabs
 * evenly, and hides some of them while a select summon's cards are shown. The tab list is trimmed
 * in Created, before Start subscribes to the toggles.
 */
#include "screens/summon/dimension_gacha_tab_ui.h"

#include "data/rules/summons/summon_lists.h"
#include "engine/ui/controls/toggle.h"
#include "screens/summon/dimension_gacha_data_dependency.h"

COMPONENT(DimensionGachaTabItem)
COMPONENT(DimensionGachaTabUI)

namespace {

using enum EDimensionGachaTabItemType;

constexpr float TabDistance = 150;

} // namespace

void DimensionGachaTabUI::Created()
{
    // Erased as well as hidden, so Find returns none for it, it gets no subscription, and tabInit
    // leaves no gap in its place.
    if (const auto premium = Find(PrimiumHero)) {
        premium->Object()->Show(false);
        std::erase(tabs, premium);
    }
}

void DimensionGachaTabUI::Start()
{
    for (const auto& tab : tabs)
        tab->toggleBtn->OnSwitchedOn().Subscribe(this, [this, tab] { _subjectClickToggleOn.Publish(tab->type); });
    if (!sceneInfo)
        return;

    // A select summon's draw is to be taken or given up before the player goes elsewhere.
    sceneInfo->OnSceneStateAsObservable().Subscribe(this, [this](DimensionGachaDataDependency::ESTATE state) {
        // Both conditions must hold to hide the tabs; the cards of an ordinary cube leave them in
        // view.
        ShowOtherTabs(!DimensionGachaDataDependency::ShowsCards(state) ||
                      !BMContents::GetGachaSelectSummonInfo(sceneInfo->SelectedGacha()));
    });
}

void DimensionGachaTabUI::SetOn(EDimensionGachaTabItemType type)
{
    const auto tab = Find(type);
    if (!tab)
        return;
    tab->toggleBtn->SetOn(true);
    _subjectClickToggleOn.Publish(type);
}

void DimensionGachaTabUI::tabInit()
{
    // Needs a Hero tab in the list. If it stands at 100, the tabs go to 100, 250, 400 in list
    // order, each at its own height.
    float x = Find(Hero)->Object()->transform.AnchoredPosition().x;
    for (const auto& tab : tabs) {
        auto& place = tab->Object()->transform;
        place.SetAnchoredPosition({x, place.AnchoredPosition().y});
        x += TabDistance;
    }
}

Link<DimensionGachaTabItem> DimensionGachaTabUI::Find(EDimensionGachaTabItemType type) const
{
    const auto found = std::ranges::find_if(tabs, [type](const auto& tab) { return tab->type == type; });
    return found == tabs.end() ? nullptr : *found;
}

void DimensionGachaTabUI::ShowOtherTabs(bool on)
{
    for (const auto type : {EquipItem, Shop})
        if (const auto tab = Find(type))
            tab->Object()->Show(on);
}
