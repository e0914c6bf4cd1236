#pragma once

#include "base/records/fwd.h"
#include "engine/flow/stream.h"
#include "framework/scenes/base_scene.h"

class ParticleSystem;

// What the hero tab of the summon screen shows, for the widgets on it to follow.
class DimensionGachaDataDependency : public BaseScene {
public:
    ENUM_IN_CLASS(ESTATE, SELECT = 0, SUMMON = 1, SUMMON10 = 2, REQUEST = 3)
    using Rewards = std::vector<Ref<BRResourceInfo>>;

    // A cube with more slots than these is shown as a grid of small cards.
    static constexpr std::int32_t LargeCards = 3;

    Link<ParticleSystem> resetParticle; // plays when a paid summon is answered
    FIELDS_OF(BaseScene, resetParticle)

    Stream<Ref<BRDimensionGacha>> OnGachaInfoAsObservable() const { return gacha; }
    Stream<Rewards> OnSelectGachaInfoAsObservable() const { return selectGachaInfo; }
    Stream<ESTATE> OnSceneStateAsObservable() const { return state; }

    std::int32_t SelectedGacha() const { return selectGacha.Value(); }

    void CloseGacha() { state.Set(ESTATE::SELECT); }
    void SelectQuest() { state.Set(ESTATE::REQUEST); }

    static bool ShowsCards(ESTATE shown) { return shown == ESTATE::SUMMON || shown == ESTATE::SUMMON10; }

protected:
    Reactive<std::int32_t> selectGacha{-1};
    Reactive<Ref<BRDimensionGacha>> gacha; // the player's record of the shown cube; may be none
    Reactive<Rewards> selectGachaInfo;     // the draw of a select summon, while it is shown
    Reactive<ESTATE> state{ESTATE::SELECT};
};
