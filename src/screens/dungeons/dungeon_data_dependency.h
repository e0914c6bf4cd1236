#pragma once

#include "engine/flow/stream.h"
#include "framework/scenes/base_scene.h"

struct DungeonData;

// The base of the screens on which a story dungeon is selected. Their panels follow the selection through it.
class DungeonDataDependency : public BaseScene {
public:
    bool isTutorialSkip = false; // a tutorial leads on by itself, so the go button is not wired
    FIELDS_OF(BaseScene, isTutorialSkip)

    // The selection at once, and then each other one. None while nothing can be selected.
    Stream<Ref<const DungeonData>> OnSelectDungeonAsObservable() const { return selectDungeon; }
    Ref<const DungeonData> Selected() const { return selectDungeon.Value(); }
    // The player points at another dungeon of the floor.
    virtual void Choose(const Ref<const DungeonData>&) {}

protected:
    Reactive<Ref<const DungeonData>> selectDungeon;
};
