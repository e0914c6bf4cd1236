#include "base/records/dungeons/br_heart_heater_unit_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/possessions/parties.h"
#include "engine/core/share.h"
#include "screens/heart_heater/heart_heater_main_scene_init.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/team/carried_state_bars.h"

// The HP that the hero of a position's card carries through the run.
class HeartHeaterTeamSelectUnitProfileLongHPBar : public CarriedStateBars {
public:
    FIELDS_OF(CarriedStateBars)

protected:
    Carried CarriedBy(const BRUnitInfo& hero) const override
    {
        const auto state = BMUserInfo::GetHeartHeaterUnitInfo(hero.UID);
        if (!state)
            return {};
        return {.hp = ShareOf(state->unitHP, state->unitMaxHP, /*ofNothing=*/1), .hasFallen = state->isDie};
    }
};
COMPONENT(HeartHeaterTeamSelectUnitProfileLongHPBar)

// The same on a small card. On the map it also follows healing and reviving.
class HeartHeaterUnitProfileHPBar : public HeartHeaterTeamSelectUnitProfileLongHPBar {
protected:
    void Start() override
    {
        CarriedStateBars::Start();
        if (const auto sceneInstance = Object()->GetAbove<HeartHeaterMainSceneInit>())
            sceneInstance->OnChangeHeartHeaterUnit().Subscribe(this, [this] { Draw(Object()->GetAbove<UnitProfile>()->info); });
    }
};
COMPONENT(HeartHeaterUnitProfileHPBar)

// One position of the party that last fought.
class HeartHeaterPartyUnitProfileUI : public Component {
public:
    Link<UnitProfile> profile;
    EUnitPosition position = EUnitPosition::EFront_1;
    std::vector<Link<SceneObject>> contents; // shown only with a hero
    FIELDS_OF(Component, profile, position, contents)

protected:
    void Start() override
    {
        const auto hero = BMUserInfo::GetPartyUnitInfo(ContentsType::HeartHeaterDungeon, position);
        for (const auto& part : contents)
            part->Show(bool(hero));
        if (hero)
            profile->Init(hero);
    }
};
COMPONENT(HeartHeaterPartyUnitProfileUI)
