/*
 * Counts the holders across all instances, so game time runs again only when the last one lets go;
 * one instance counts at most once.
 */
#include "battle/scene/battle_pause.h"

#include "engine/flow/clock.h"
#include "framework/scenes/bm_scene.h"

#include <utility>

namespace {

int holders = 0;

} // namespace

void BattlePause::Hold()
{
    if (std::exchange(isHeld, true))
        return;
    ++holders;
    Clock::SetPaused(true);
    leaving = BMScene::OnLoadStart().Subscribe(&Owner::Program(), [this] { Release(); });
}

void BattlePause::Release()
{
    if (std::exchange(isHeld, false))
        Clock::SetPaused(--holders > 0);
}
