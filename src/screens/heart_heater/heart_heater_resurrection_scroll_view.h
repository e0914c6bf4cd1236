#pragma once

#include "framework/lists/row_scroll_view.h"

class Button;
class ParticleSystem;
class UnitProfile;

// The card of a fallen hero.
class HeartHeaterResurrectionScrollViewItem : public Component {
public:
    Link<UnitProfile> unitProfile;
    Link<SceneObject> select;
    Link<ParticleSystem> particle;      // optional
    Link<SceneObject> resurrectionAnis; // optional: holds tween animations
    FIELDS_OF(Component, unitProfile, select, particle, resurrectionAnis)

    void Init(std::int64_t uid);
    std::int64_t GetUnitUID() const { return unitUID; }
    Link<Button> GetButton() const;
    void PlayResurrectionAnimation();

private:
    std::int64_t unitUID = -1;
};

// The fallen heroes by their uids, of whom the player chooses one.
class HeartHeaterResurrectionScrollView : public RowScrollView<HeartHeaterResurrectionScrollViewItem, std::int64_t> {
public:
    static constexpr std::int64_t Nobody = -1;

    // The present choice at once, then every change.
    Stream<std::int64_t> OnSelectUnit() const { return selectUnitUID; }
    std::int64_t GetSelectUnitUID() const { return selectUnitUID.Value(); }
    // On the card of the chosen hero.
    void PlayResurrectionAnimation();

protected:
    void InitFirstItem(Link<SceneObject> view) override;

private:
    Reactive<std::int64_t> selectUnitUID{Nobody};
};
