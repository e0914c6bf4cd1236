#pragma once

#include "engine/scene/scene_object.h"

class BCTMPro;
class Image;
class ParticleSystem;
class PlayBaseTeam;

// One point of mana.
class PlayerManaIconUI : public Component {
public:
    enum class ESTATE { NONE, RECHARGE, USE };

    std::vector<Link<ParticleSystem>> rechargeEffect, useEffect, activeEffect;
    std::vector<Link<Image>> icons;
    FIELDS_OF(Component, rechargeEffect, useEffect, activeEffect, icons)

    Reactive<ESTATE> state;

    void UpdateUI(bool visible) { state.Set(visible ? ESTATE::RECHARGE : ESTATE::USE); }

protected:
    void Start() override;

private:
    Sequence Recharge();
    void ShowSpent(bool withEffect);

    RunSlot recharging;
};

// The mana of the player's team. Template: "common:PlayerManaUI".
class PlayerManaUI : public Component {
public:
    Link<BCTMPro> currentMana, maxMana;
    std::vector<Link<PlayerManaIconUI>> manaIcon;
    FIELDS_OF(Component, currentMana, maxMana, manaIcon)

    // Follows this team, and no longer an earlier one.
    void Init(const PlayBaseTeam& team);

private:
    Slot current, most;
};
