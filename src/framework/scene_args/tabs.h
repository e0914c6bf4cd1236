#pragma once

#include "base/enums/etap_type.h"
#include "base/enums/rewards/e_dimension_gacha_tab_item_type.h"
#include "base/enums/scene_type.h"
#include "framework/scenes/scene_arg.h"

// Screens that open on the tab which the player had there last, unless another is asked for.
template<SceneType Screen, class Tab> struct SATab : SceneArg {
    explicit SATab(Tab tab = {}) : tab(tab) {}
    SceneType Scene() const override { return Screen; }

    Tab tab;
};

// In the order of the screen.
enum class GuildTab { Hall, Buffs, Shop, Support, Missions, Raid, Wars };

using SAGuildMain = SATab<SceneType::EGuildMain, GuildTab>;
using SAInventory = SATab<SceneType::EInventory, ETAP_TYPE>;

struct SASummons : SATab<SceneType::EDimensionGacha, EDimensionGachaTabItemType> {
    using SATab::SATab;

    std::int32_t cube = -1; // the one chosen last
};

struct SAHeroList : SceneArg {
    SceneType Scene() const override { return SceneType::EUnitList; }

    float depth = 0; // to which the player had scrolled when he went to a hero
};
