#pragma once

#include "battle/modes/arena_hud.h"
#include "battle/scene/play_base_scene.h"

class FrenziedArenaMode;
struct ArenaMatchUser;

// A battle against another player's heroes, with a header for each of the two. Template: "common:ArenaBattleScene".
class ArenaBattleScene : public PlayBaseScene {
public:
    Link<ArenaHud> arenaHud;
    Link<SceneObject> skipBattleImage; // optional: a curtain over a skipped battle
    FIELDS_OF(PlayBaseScene, arenaHud, skipBattleImage)

    void WinTest() override { WinAtOnce(); }
    void TestEnd() { WinAtOnce(); }
    METHODS(TestEnd)

protected:
    // The one who has been joined in the arena or the tag arena.
    virtual Ref<const ArenaMatchUser> Opponent() const;
    void InitHUD() override;

    void ShowSkipCover(bool isShown);
    // Raises the curtain, if it is down.
    void LiftSkipCover();
    void AnnounceFrenzy(const FrenziedArenaMode& mode);
};
