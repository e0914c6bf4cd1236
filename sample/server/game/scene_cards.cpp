/*
 * Raises a scene card by using up others, and locks cards against such use. The materials are
 * checked and removed one by one, then the gold is paid and the card is overwritten with its next
 * state.
 */
#include "data/rules/items/scene_cards.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/scene_cards.h"

namespace Server {

HANDLER(SceneCardLevelUp, std::int64_t uid, std::vector<std::int64_t> materialUids)
{
    const auto card = OwnSceneCard(uid);
    if (card->EquipUnitUID != -1)
        OwnHero(card->EquipUnitUID);
    Require(BMUnit::CheckSceneCardEnhance(*card));
    Require(!materialUids.empty(), BMError::Error_SceneCardEnhanceEmptyMaterial);

    // These references outlive the removal below, and the price and the next state are worked out
    // from them.
    const auto materials = OwnEach(materialUids, OwnSceneCard);
    for (const auto& material : materials) {
        Require(material->EquipUnitUID == -1, BMError::Error_MaterialSceneCardVaildEquipUnitUID);
        Require(material->LockEnable == 0 && material->UID != uid);
        State().SceneCard.Remove(material->UID);
    }
    Pay(ResourceType::Gold, -1, BMUnit::GetSceneCardLevelUpGold(materials));
    *card = *BMUnit::GetNextSceneCard(*card, materials);
    Count(EventAction::ActionType_SceneCardLevel);
    Reply(card, Changes());
}

HANDLER(SceneCardChangeLock, std::int64_t uid, std::int32_t lock)
{
    // Any value but 0 is stored as 1.
    OwnSceneCard(uid)->LockEnable = lock != 0 ? 1 : 0;
    Reply(Changes());
}

// A card with its duplicate, and plain ones to feed it.
WHEN(MadeVeteran)
{
    for (const std::int32_t itemID : {50008, 50008, 50001, 50001, 50002})
        NewSceneCard(itemID);
}

} // namespace Server
