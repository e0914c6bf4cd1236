/*
 * Dresses the heroes of the last eight neighbours as those accounts are made. A hero without a
 * weapon gets gear, artifacts, an accessory and a scene card, each added to the account before it
 * is worn.
 */
#include "base/enums/modes/party_type.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "data/player/possessions/parties.h"
#include "data/rules/items/items.h"
#include "data/rules/items/slots.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/new_pieces.h"
#include "sample/server/core/players.h"
#include "sample/server/game/equipping.h"

namespace Server {

namespace {

constexpr std::int32_t Leaders = 8;
constexpr std::int32_t Gear[] = {10103, 10203, 10303, 10403}; // the next id is the next grade
constexpr std::int32_t Accessory = 40104, SceneCard = 50001;
constexpr std::pair<EItemType, std::int32_t> Artifacts[] = {{EItemType::ArtifactWeapon, 30103},
                                                            {EItemType::ArtifactArmor, 30203}};

void Dress(BRUnitInfo& hero, std::int32_t variety)
{
    for (const std::int32_t lowest : Gear) {
        // The remainder alternates between the lowest id and the next from one item to the
        // following. Hero ID 7 gives 10104, 10203, 10304 and 10403.
        const std::int32_t itemID = lowest + variety++ % 2;
        Grant(ResourceType::Item, itemID, 1);
        Wear(hero, BMUnit::GetItemType(itemID), itemID);
    }
    // The slot is asked about first, so that no artifact is made for a hero who can't wear it yet.
    for (const auto& [slot, itemID] : Artifacts)
        if (BMUnit::CheckItemOpenSlot(slot, hero))
            Wear(hero, slot, NewArtifact(itemID)->UID);
    Wear(hero, EItemType::Accessory1, NewAccessory(Accessory)->UID);
    if (BMUnit::CheckItemOpenSlot(EItemType::SceneCardSlot1, hero))
        Wear(hero, EItemType::SceneCardSlot1, NewSceneCard(SceneCard)->UID);
}

} // namespace

// The rankings show what a ranker's heroes wear, so the strongest neighbours wear something, in their story and their best team.
WHEN(MadeNeighbour)
{
    // With 20 neighbours, only those with an index of 12 or more go on.
    if (NeighbourIndex() < NeighbourCount - Leaders)
        return;
    // A hero may stand in both parties. Once the first round has given him a weapon, the check for
    // -1 passes him over in the second.
    for (const PartyType party : {PartyType::Dungeon, PartyType::GuildWarsDefense1})
        for (const auto& hero : BMUserInfo::GetPartyUnitInfo(ToInt(party)))
            if (hero && BMUnit::GetWornKey(*hero, EItemType::Weapon) == -1)
                Dress(*hero, hero->ID);
}

} // namespace Server
