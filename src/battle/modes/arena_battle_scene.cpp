/*
 * Ties a battle scene to the arena. The opponent is the match selected in the player state, and
 * his arena info fills the HUD together with the battle. The other methods are helpers for derived
 * scenes: they show or lift the cover of a skipped battle, and turn a mode's frenzy event into a
 * toast.
 */
#include "battle/modes/arena_battle_scene.h"

#include "battle/modes/arena_mode.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/records/arena_match_user.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/popups/message_popups.h"

namespace {

constexpr std::int32_t FrenzyText = 10850;

constexpr float LiftSeconds = 0.8f;
constexpr float FadeSeconds = 0.3f;

} // namespace

Ref<const ArenaMatchUser> ArenaBattleScene::Opponent() const
{
    return BMUserInfo::State().selectedPvPMatchPlayer;
}

void ArenaBattleScene::InitHUD()
{
    // A match must be selected by now. The test only covers a match without arena info and a scene
    // without a HUD.
    if (const auto opponent = Opponent()->brArenaInfo; opponent && arenaHud)
        arenaHud->Init(battle.get(), *opponent);
}

void ArenaBattleScene::ShowSkipCover(bool isShown)
{
    ShowPart(skipBattleImage, isShown);
}

void ArenaBattleScene::LiftSkipCover()
{
    if (!skipBattleImage || !skipBattleImage->IsShown())
        return;
    // The distance follows the cover's own height, so a resized cover still moves by two of its
    // heights.
    Tweens::MoveY(skipBattleImage, 2 * skipBattleImage->transform.Height(), LiftSeconds).SetEase(Ease::OutSine);
    if (LoadingImg)
        Tweens::Tint(LoadingImg->Get<Image>(), Color::Clear(), FadeSeconds);
}

void ArenaBattleScene::AnnounceFrenzy(const FrenziedArenaMode& mode)
{
    mode.OnFrenzy.Subscribe(this, [] { BMPopupBox::ShowToast(BMString::GetString(FrenzyText)); });
}
