/*
 * Keeps the figure of the selected hero, its shadow and background in step with the player's data.
 * Level-ups, hero updates and logins lead to ReadHeroAgain, which stores the hero, redraws through
 * OnUpdateUnit and may make the figure smile. OnUpdateUnit reads the selected hero itself, and
 * slides the figure in when it is given a direction.
 */
#include "screens/heroes/hero_figure_scene.h"

#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/tweens.h"
#include "net/game_server/heroes.h"
#include "net/game_server/login.h"
#include "widgets/resources/user_resource_state_bar.h"

namespace {

constexpr float SlideDistance = 100;
constexpr double SlideSeconds = 0.3;
constexpr std::int32_t Smile = 4;

} // namespace

void HeroFigureScene::Start()
{
    selectUnit.Set(BMUserInfo::GetSelectUnitInfo());
    // Kept before any slide moves the figure, as slides are measured from this place and end
    // there.
    profileOriginPos = figure->transform.AnchoredPosition();

    GameServer::OnUnitLevelUpAck().Subscribe(this, [this] { ReadHeroAgain(); });
    GameServer::OnUnitDetailUpdateObservable().Subscribe(this, [this] { ReadHeroAgain(); });
    GameServer::OnLogin().Subscribe(this, [this] { ReadHeroAgain(); });
    OnUpdateUnit(0);
}

void HeroFigureScene::ReadHeroAgain()
{
    // Taken before SetAndNotify replaces it, to compare level and tier below.
    const auto before = selectUnit.Value();
    const auto hero = BMUserInfo::GetSelectUnitInfo();
    selectUnit.SetAndNotify(hero);
    OnUpdateUnit(0);
    for (const auto& bar : Object()->GetAllBelow<UserResourceStateBar>())
        bar->UpdateInfo();
    // Comes after OnUpdateUnit, so that the smile plays on the figure that may just have been
    // loaded.
    if (before && hero && (hero->Level > before->Level || hero->Tier > before->Tier))
        React(Smile, /*voice=*/false);
}

void HeroFigureScene::React(std::int32_t reaction, bool voice)
{
    if (const auto hero = selectUnit.Value()) {
        imgUnitDetail->SetUnitTouchAnimation(hero->Grade, voice, reaction);
        imgUnitDetailShadow->SetUnitTouchAnimation(hero->Grade, /*voice=*/false, reaction);
    }
}

void HeroFigureScene::OnUpdateUnit(std::int32_t direction)
{
    const auto hero = BMUserInfo::GetSelectUnitInfo();
    if (!hero)
        return;
    imgBackground->SetBackground(BMUnit::GetUnitGroup(hero->ID));
    if (direction != 0) {
        // Direction 1 starts 100 to the right of the resting place, -1 as far to the left.
        figure->transform.SetAnchoredPosition(profileOriginPos + Vec2{float(direction) * SlideDistance, 0});
        Tweens::MoveX(figure, profileOriginPos.x, SlideSeconds).SetEase(Ease::OutSine);
    }
    ShowIllustration(*hero);
}

// Loading the same figure again would make it blink at every level.
void HeroFigureScene::ShowIllustration(const BRUnitInfo& hero)
{
    const std::array look{hero.ID, hero.GetSkinIndex(), hero.Grade};
    // Stores the new look and compares it with the former in one step. A level gained within the
    // same grade changes none of the three values, so nothing is loaded.
    if (std::exchange(shownLook, look) == look)
        return;
    imgUnitDetail->SetUnitAnimation(hero, /*shadow=*/false);
    imgUnitDetailShadow->SetUnitAnimation(hero, /*shadow=*/true);
    BMUnit::SetUnitProfileDetailBack(hero, imgUnitDetailBack);
}
