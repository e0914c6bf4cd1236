#pragma once

#include "engine/flow/stream.h"
#include "framework/scenes/base_scene.h"
#include "widgets/requests/npc_request_ui.h"

// The base of a shop whose keeper also hands out requests. It has two faces: his goods, and the panel of requests.
class NPCShopScene : public BaseScene {
public:
    ENUM_IN_CLASS(ESTATE, SHOP = 0, QUEST = 1)

    Link<SceneObject> shopInfo;
    Link<NPCRequestUI> questInfo;
    Link<RequestSimpleUI> simpleUI;
    Link<Button> backBtn;
    FIELDS_OF(BaseScene, shopInfo, questInfo, simpleUI, backBtn)

    // The present face, at once, and every change.
    Stream<ESTATE> OnStateChange() const { return state; }

protected:
    explicit NPCShopScene(RequestSimpleUI::ESceneType keeper) : keeper(keeper) {}

    void Start() override;

    Reactive<ESTATE> state{ESTATE::SHOP};

private:
    RequestSimpleUI::ESceneType keeper;
};
