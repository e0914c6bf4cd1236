/*
 * Supplies samples of the travelling merchant's scene and level popup, of a purchase and of the
 * world shop. What concerns the merchant first asks the server for his data and waits, while the
 * purchase is written out here.
 */
#include "net/protocol/game/merchant.h"
#include "framework/popup_args/shop.h"
#include "framework/scene_args/shop.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

Ref<PopupBoxArg> Dust()
{
    const auto offer = Ref<PBBuyItem>::Make();
    offer->reward = Amount(ResourceType::LvUpMet, 500);
    offer->cost = Amount(ResourceType::Gold, 4000);
    return offer;
}

void MeetMerchant()
{
    GameServer::GetPackmanInfoReq();
    AwaitReplies();
}

// The argument is made empty, so the merchant's data has to be fetched before it is returned.
Ref<PopupBoxArg> MerchantsLevel()
{
    MeetMerchant();
    return Ref<PBPackmanLevelUp>::Make();
}

const Popups popups{
    {"PopupboxBuyItem"_popup, Dust},
    {"PopupBoxPackManLevelUp"_popup, MerchantsLevel},
};

const Scenes scenes{
    {SceneType::EWorldPackmanScenePrefab, MeetMerchant},
    {SceneType::EWorldShop, [] {}},
    {SceneType::EWorldShop, [] {}, "harbour", Shown<SAShop, SceneType::EWorldShop, 5>},
};

} // namespace
} // namespace Examples
