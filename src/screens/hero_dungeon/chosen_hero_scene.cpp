/*
 * Dresses the screen for one hero, all from his id: the tint, the name, the backdrop in the skin
 * the player has for him, and two skeletons, of which the second is his shadow.
 */
#include "screens/hero_dungeon/chosen_hero_scene.h"

#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"

void ChosenHeroScene::ShowHero(std::int32_t unitID)
{
    colorPackUI->Object()->Show(true);
    colorPackUI->Init(unitID);
    heroName->SetStringID(BMUnit::GetUnitNameStringID(unitID));
    BMUnit::SetUnitProfileDetailBack(unitID, BMUserInfo::GetUnitSkinIndexFromID(unitID), profileImage);
    heroProfile->SetUnitAnimation(unitID, UnitDetailSpineAniType::Wait, /*shadow=*/false);
    heroShadow->SetUnitAnimation(unitID, UnitDetailSpineAniType::BasicWait, /*shadow=*/true);
}
