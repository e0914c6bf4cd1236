#pragma once

#include "base/enums/scene_type.h"

#include "base/enums/rewards/e_dimension_gacha_tab_item_type.h"
#include "data/rules/arenas/arena_kinds.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/request_guard.h"

enum class GuildTab;

// The ways into the features that need a word from the server first. A screen holds one as a member. While a way waits for
// its reply all are shut; a refusal opens them again. Nothing follows once the screen is gone or any change of scene has begun.
class Doors {
public:
    void ToSummons(EDimensionGachaTabItemType tab);
    // -1 is the store's first tab.
    void ToStore(std::int32_t shopType = -1);
    // Whoever is in no guild comes to the list of guilds.
    void ToGuild(GuildTab tab, bool stack);
    void ToArena(ArenaKind kind);
    void ToDimensionGap();
    void ToHeartHeater();

    // Any other: the scene opens when the server has granted what is asked for.
    void To(SceneType scene, const RequestGuard::Action& request);
    void To(Ref<SceneArg> shown, const RequestGuard::Action& request);

    bool AreShut() const { return guard.IsBusy(); }

    // When a reply has opened the way, and the change of scene is asked for.
    Stream<> OnEntered() const { return entries; }

private:
    bool Ask(const RequestGuard::Action& request, RequestGuard::Action enter);
    void Enter(SceneType scene);
    void Enter(Ref<SceneArg> shown, BMScene::ChangeOptions options = {});

    Subject<> entries;
    Owner lifetime;
    Slot admission, sceneChange;
    RequestGuard guard;
};

// Asks for the state of the summon cubes, and draws nothing.
void SendSummonsQuery();
