/*
 * Draws a team's mana as a row of icons and two numbers. A change of the current mana sets each
 * icon to recharge or be spent, and a change of the maximum decides how many icons are shown.
 */
#include "battle/scene/panel/player_mana_ui.h"

#include "battle/core/play_base_team.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/text/bctm_pro.h"

COMPONENT(PlayerManaIconUI)
COMPONENT(PlayerManaUI)

void PlayerManaIconUI::Start()
{
    state.Subscribe(this, [this](ESTATE now) {
        // A recharge still waiting would otherwise light the icon after it has been spent.
        recharging.Stop();
        if (now == ESTATE::RECHARGE)
            recharging = RunWith(this, Recharge());
        else
            ShowSpent(now == ESTATE::USE);
    });
}

Sequence PlayerManaIconUI::Recharge()
{
    ShowParts(rechargeEffect, true);
    // Only the last effect's duration counts; an empty list waits 0 seconds.
    co_await Seconds(rechargeEffect.empty() ? 0 : rechargeEffect.back()->Duration());
    ShowParts(icons, true);
    ShowParts(activeEffect, true);
    ShowParts(useEffect, false);
}

void PlayerManaIconUI::ShowSpent(bool withEffect)
{
    ShowParts(useEffect, withEffect);
    ShowParts(icons, false);
    ShowParts(rechargeEffect, false);
    ShowParts(activeEffect, false);
}

void PlayerManaUI::Init(const PlayBaseTeam& team)
{
    current = team.currentMana.Subscribe(this, [this](std::int32_t mana) {
        currentMana->SetText(mana);
        for (std::int32_t i = 0; i < std::ssize(manaIcon); ++i)
            manaIcon[i]->UpdateUI(i < mana);
    });
    most = team.maxMana.Subscribe(this, [this](std::int32_t mana) {
        maxMana->SetText(mana);
        for (std::int32_t i = 0; i < std::ssize(manaIcon); ++i)
            manaIcon[i]->Object()->Show(i < mana);
    });
}
