/*
 * Lets a player level an artifact by feeding it others, raise one of its options, and lock it. Fed
 * experience goes through Absorb, which climbs level by level and lets GrowOptions add or raise an
 * option at each. The handlers look up the player's own artifact, check the request, change it and
 * answer with the changes.
 */
#include "data/rules/items/artifacts.h"
#include "base/record_lists.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "base/records/items/br_artifact_info.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/item_info.h"
#include "data/rules/events/locks.h"
#include "data/rules/items/items.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/blacksmith.h"

namespace Server {

namespace {

// Its wearer is in the reply too.
Ref<BRArtifactInfo> GrowingArtifact(std::int64_t uid)
{
    const auto artifact = OwnArtifact(uid);
    // A UID of -1 means that nobody wears it. The result of OwnHero is dropped, as the lookup
    // alone brings the wearer into the reply.
    if (artifact->EquipUnitUID != -1)
        OwnHero(artifact->EquipUnitUID);
    return artifact;
}

// A level brings a new option while there is room for one, and else raises one.
void GrowOptions(BRArtifactInfo& artifact)
{
    // When there is room but no option could be added, it goes on to raise one instead.
    if (CountOf(artifact.vecEffectInfo) < BMUnit::MostArtifactOptions && AddRolledOption(artifact))
        return;
    if (artifact.vecEffectInfo.empty())
        return;
    const auto item = BMUnit::GetItemInfo(artifact.ID);
    const auto option = Draw(artifact.vecEffectInfo);
    if (const auto rise = BMUnit::GetArtifactRandomStatAdd(item->itemGrade, option->StatTypeID))
        option->StatEffectValue +=
            item->IsNew != 0 ? Between(rise->New_Add_Min, rise->New_Add_Max) : Between(rise->Add_Min, rise->Add_Max);
}

void Absorb(BRArtifactInfo& artifact, std::int64_t exp)
{
    const auto next = BMUnit::GetNextArtifactInfo(artifact, exp);
    // One level at a time, as each has its own roll: from level 3 to 6, the options grow three
    // times. The target is worked out once, before the level changes.
    for (; artifact.EnchantLevel < next->EnchantLevel; ++artifact.EnchantLevel)
        GrowOptions(artifact);
    artifact.MaterialEXP = next->MaterialEXP;
}

} // namespace

HANDLER(ArtifactLvUp, std::int64_t uid, std::vector<std::int64_t> materialUids)
{
    const auto artifact = GrowingArtifact(uid);
    Require(BMUnit::CheckArtifactEnhance(*artifact) && !materialUids.empty());
    const auto materials = OwnEach(materialUids, OwnArtifact);
    for (const auto& material : materials) {
        Require(material->EquipUnitUID == -1, BMError::Error_MaterialArtifactVaildEquipUnitUID);
        // An artifact can't be fed to itself, nor a locked one to any.
        Require(material->LockEnable == 0 && material->UID != uid);
        State().UserArtifact.Remove(material->UID);
    }
    // The removed materials are still held by the list, so their price and experience can be
    // worked out here.
    Pay(ResourceType::Gold, -1, BMUnit::GetArtifactMaterialGold(materials));
    Absorb(*artifact, BMUnit::GetArtifactMaterialExp(materials));
    Count(EventAction::ActionType_ArtifactGradeUp);
    Reply(Changes());
}

HANDLER(ArtifactOptionEnhance, std::int64_t uid, std::int32_t slotNum)
{
    const auto artifact = GrowingArtifact(uid);
    Require(!BMEvent::CheckArtifactRandomStatUpgradeLockEvent());
    Require(BMUnit::CheckArtifactRandomStatUpgrade(*artifact, slotNum));
    Pay(BMUnit::GetArtifactOptionUpgradePrice(*artifact, slotNum));
    // Only the count of points used goes up; the option's stored value stays as it is.
    ++FindBy(artifact->vecEffectInfo, &BRArtifactEffectInfo::SlotNum, slotNum)->UseUpgradePoint;
    Reply(Changes());
}

HANDLER(ArtifactChangeLock, std::int64_t uid, std::int32_t lock)
{
    OwnArtifact(uid)->LockEnable = lock != 0 ? 1 : 0;
    Reply(Changes());
}

// One whose options can be raised, one that is on its way there, and something to feed it.
WHEN(MadeVeteran)
{
    const auto finished = NewArtifact(30151);
    // Fed as in play, so that its options are rolled on the way up.
    Absorb(*finished, 100'000);
    finished->LockEnable = 1;
    Absorb(*NewArtifact(30104), 300);
    for (const std::int32_t itemID : {30103, 30203, 30901, 30901})
        NewArtifact(itemID);
}

} // namespace Server
