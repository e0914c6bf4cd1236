/*
 * Switches a shop between its goods and its request panel through one reactive state. Buttons,
 * panel events and request errors only set the state, and a single subscription turns it into what
 * is visible, so a derived scene can change faces by setting it too.
 */
#include "screens/merchant/npc_shop_scene.h"

#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/npc_requests.h"

void NPCShopScene::Start()
{
    const auto show = [this](ESTATE face) { return [this, face] { state.Set(face); }; };
    simpleUI->subjectDetailRequestInfo.Subscribe(this, show(ESTATE::QUEST));
    questInfo->subjectClose.Subscribe(this, show(ESTATE::SHOP));
    // A code of 0 is no error and leaves the panel open. Any other returns the player to the
    // goods.
    GameServer::OnGetRequestRewardErrorCallback()
        .Where([](std::int32_t error) { return error != 0; })
        .Subscribe(this, show(ESTATE::SHOP));
    backBtn->OnPress().Subscribe(this, [this] {
        if (state.Value() == ESTATE::QUEST)
            state.Set(ESTATE::SHOP);
        else
            BMScene::PreScene();
    });

    // Subscribing delivers the present face at once, so the goods are shown without a separate
    // first draw.
    state.Subscribe(this, [this](ESTATE face) {
        shopInfo->Show(face == ESTATE::SHOP);
        questInfo->Object()->Show(face == ESTATE::QUEST);
        questInfo->ChangeSceneType(keeper);
    });
    simpleUI->visible.Set(true);
}
