/*
 * Raises a hero's level, tier and grade. The three calls follow one pattern: find the caller's
 * hero, let the rules check the step, pay, raise the value in place and count it for missions and
 * collections. Level and tier depend on each other, as levels rise only below the maximum and a
 * tier only at it. For the veteran, two heroes are dressed and materials are laid in.
 */
#include "content/rows/possessions/hero_rows.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/items/items.h"
#include "data/rules/items/slots.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/equipping.h"
#include "server/calls/game/heroes.h"

namespace Server {

namespace {

constexpr std::array VeteranGradeUps{1, 8, 11}; // heroes whose next grade he can pay
constexpr std::int32_t VeteranMasterpiece = 59;
constexpr std::int32_t VeteranHalfDressed = 42;
constexpr std::int32_t ElementCount = 5;
constexpr std::int64_t VeteranElementStones = 60;

// Each item is new, and goes into the slot of its kind.
void Dress(std::int32_t heroID, std::initializer_list<std::int32_t> itemIDs)
{
    // The key tells Wear which thing to put on. Artifacts, accessories and scene cards are single
    // pieces, known by the UID of the one just made, while other items are known by their item id
    // and are granted first, so that there is one to wear.
    for (const std::int32_t itemID : itemIDs) {
        const EItemType slot = BMUnit::GetItemType(itemID);
        std::int64_t key = itemID;
        switch (BMUnit::GetSlotFamily(slot)) {
        case SlotFamily::Artifact: key = NewArtifact(itemID)->UID; break;
        case SlotFamily::Accessory: key = NewAccessory(itemID)->UID; break;
        case SlotFamily::SceneCard: key = NewSceneCard(itemID)->UID; break;
        default: Grant(ResourceType::Item, itemID, 1);
        }
        Wear(*BMUserInfo::GetUnitInfoFromID(heroID), slot, key);
    }
}

} // namespace

HANDLER(UnitLevelUp, std::int64_t uid)
{
    const auto hero = OwnHero(uid);
    Require(!BMUnit::CheckMaxLevelUnit(*hero));
    Require(BMUnit::CheckLevelUp(*hero));

    // The cost depends on the present level, so it has to be paid before the level rises. Going
    // from 20 to 21 costs what level 20 asks, and the counter is then brought up to 21.
    Pay(BMUnit::GetLevelUpCost(*hero));
    ++hero->Level;
    CountUpTo(CollectionType::UnitLevelUp, hero->ID, hero->Level);
    Count(EventAction::ActionType_HeroLevelUp);
    Reply(Changes());
}

HANDLER(UnitTierUp, std::int64_t uid)
{
    const auto hero = OwnHero(uid);
    // The opposite of the condition in UnitLevelUp, so at any moment a hero can take at most one
    // of the two steps.
    Require(BMUnit::CheckMaxLevelUnit(*hero));
    Require(BMUnit::CheckTierUp(*hero));

    Pay(BMUnit::GetTierUpCost(*hero));
    ++hero->Tier;
    Count(EventAction::ActionType_HeroTierUp);
    Reply(Changes());
}

// No heroes are spent as material.
HANDLER(UnitGradeUp, std::int64_t uid, std::vector<std::int64_t>, std::vector<std::int64_t>)
{
    const auto hero = OwnHero(uid);
    Require(BMUnit::CheckGradeUp(*hero, hero->Grade + 1));

    // Materials are looked up by the old grade, but the fame and the counters below use the new
    // one. Moving the increment would change both.
    Pay(BMUnit::GetUnitGradeUpMaterial(hero->ID, hero->Grade));
    ++hero->Grade;
    // A negative value from the rules counts as 0, so a grade can't take fame away.
    Grant(ResourceType::FamePoint, -1, std::max(BMUnit::GetGradeFamePoint(hero->Grade), 0));
    Count(CollectionType::GetUnitCount, hero->ID, hero->Grade, 1);
    Count(CollectionType::UnitGradeGetCount, hero->Grade);
    Reply(Changes());
}

WHEN(MadeVeteran)
{
    // The hero must already be there, since the result is used without a check. The same goes for
    // those dressed below.
    BMUserInfo::GetUnitInfoFromID(VeteranMasterpiece)->currentRareness = ToInt(EUnitClass::SSS);
    CountUpTo(CollectionType::UnitRareness, VeteranMasterpiece, ToInt(EUnitClass::SSS));
    Dress(VeteranMasterpiece, {10106, 10206, 10305, 10405, 30105, 30204, 40105, 50008});
    Dress(VeteranHalfDressed, {10105, 10204, 10403, 30104, 50002});

    // Grants what each hero's next grade asks for, except gold.
    for (const std::int32_t heroID : VeteranGradeUps)
        for (const auto& material : BMUnit::GetUnitGradeUpMaterial(heroID, BMUserInfo::GetUnitInfoFromID(heroID)->Grade))
            if (material->Type1 != ToInt(ResourceType::Gold))
                Grant(*material);
    // Elements count from 1. Each one's stone is read from its row for the first tier.
    for (std::int32_t element = 1; element <= ElementCount; ++element) {
        const auto tier = BMUnit::GetUnitTierUpinfo(1, element);
        Grant(tier->ResourceID_3, tier->ResourceID_3_Type2, VeteranElementStones);
    }
}

} // namespace Server
