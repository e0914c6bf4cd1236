/*
 * Checks how saved equipment sets are packed into compressed text, read back, and turned into the
 * slot changes a hero needs. The tests dress one hero through a shared builder, save what it wears
 * under a set number, and look the set up again by that number and the hero's id. The later tests
 * compare the changes produced by putting a set on or by stripping a hero. A key of -1 stands for
 * an empty slot, and the order of the changes is part of the expected result.
 */
#include "base/enums/heroes/e_item_type.h"
#include "base/enums/rewards/resource_type.h"
#include "data/player/player_test.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/equip_sets.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/records/unit_equip_save_data.h"
#include "engine/core/ref.h"
#include "net/transport/zip_helper.h"

#include <random>

using namespace BMUserInfo;
using enum EItemType;

namespace {

using Slots = std::vector<std::pair<EItemType, std::int64_t>>;

class EquipSets : public WorldTest {
protected:
    // The hero has UID 1 and id 5. Sets are looked up by the id, while the UID is what an owned
    // thing names as its wearer.
    static BRUnitInfo Wearing(const Slots& slots)
    {
        auto hero = *Hero(1, 5);
        for (const auto& [slot, key] : slots)
            hero.vecEquipInfo.push_back(New<BRUnitEquipInfo>({1, ToInt(slot), key}));
        return hero;
    }

    // Wraps bare numbers in the JSON form a save produces and compresses it, so a test can damage
    // the numbers while the packing stays valid.
    static std::string Blob(std::string_view numbers)
    {
        return ZipHelper::CompressToString(fmt::format(R"({{"data":[{}]}})", numbers));
    }
};

} // namespace

TEST_F(EquipSets, SetsTravelAsOneCompressedText)
{
    SetEquipSaveData(2, Wearing({{Boots, 9}}));
    SetEquipSaveData(3, Wearing({}));
    // Saving set 2 again replaces the boots. The text starts with the number of sets, 2, then
    // gives set number, hero id, count of things and slot-key pairs: 2,5,2 is followed by 1,101
    // and 8,1099511627776, which is 1 << 40. The empty gloves are dropped, and the empty set 3
    // stays with a count of 0.
    const auto text = SetEquipSaveData(2, Wearing({{Weapon, 101}, {Gloves, -1}, {ArtifactArmor, 1ll << 40}}));
    EXPECT_EQ(ZipHelper::UncompressToString(text), R"({"data":[2,2,5,2,1,101,8,1099511627776,3,5,0]})");

    // An empty text clears the sets, so whatever is found after the next load must have come from
    // the text.
    LoadUserLocalEquipInfo("");
    EXPECT_FALSE(GetEquipSaveData(2, 5));
    LoadUserLocalEquipInfo(text);
    EXPECT_EQ(GetEquipSaveData(2, 5)->GetEquipInfo(ArtifactArmor), 1ll << 40);
}

TEST_F(EquipSets, ADamagedTextKeepsTheSetsBeforeTheDamage)
{
    // In the first case the second set promises two things but holds one, so the first set alone
    // is kept. A huge set count still yields the one set that follows it, whereas a negative or
    // huge count of things drops its set. The cases expecting 0 after a 1 also show that a load
    // replaces the earlier sets.
    for (const auto& [text, sets] : {std::pair(Blob("2, 0,5,1,1,101, 1,5,2,1,101"), 1u),
                                     {Blob("9223372036854775807, 0,5,0"), 1u},
                                     {Blob("-1"), 0u},
                                     {Blob("1, 0,5,-1"), 0u},
                                     {Blob("1, 0,5,9223372036854775807,1,1"), 0u},
                                     {Blob(""), 0u},
                                     {"not compressed", 0u}}) {
        LoadUserLocalEquipInfo(text);
        EXPECT_EQ(State().saveEquipData->saveData.size(), sets) << text;
    }
}

TEST_F(EquipSets, SetsThatAreTooLargeNeverWipeTheServersCopy)
{
    SetEquipSaveData(0, Wearing({{Weapon, 101}}));
    std::mt19937_64 random(1);
    // Random keys of up to 19 digits keep the text large even after compression. The shift clears
    // the top bit, so no key turns negative, and the fixed seed makes each run the same.
    Slots incompressible(40'000);
    std::ranges::generate(incompressible, [&] { return std::pair(Weapon, static_cast<std::int64_t>(random() >> 1)); });

    // The refusal is an empty text, and the earlier set 0 with weapon 101 must still be in place
    // afterwards.
    EXPECT_EQ(SetEquipSaveData(0, Wearing(incompressible)), "");
    EXPECT_EQ(GetEquipSaveData(0, 5)->GetEquipInfo(Weapon), 101);
}

TEST_F(EquipSets, PuttingASetOnAsksOnlyForWhatIsNeededAndPossible)
{
    AddResource(Amount(ResourceType::Item, 1, 101));
    AddResource(Amount(ResourceType::HeroSkin, 1, 700));
    // Both artifacts are on the hero being dressed and may change slots, while accessory 30 is on
    // hero 2 and may not be taken from there. Artifact 20 and scene card 20 share a number on
    // purpose, so that mixing up the two kinds would show.
    AddArtifact(New<BRArtifactInfo>({.UID = 20, .EquipUnitUID = 1}));
    AddArtifact(New<BRArtifactInfo>({.UID = 22, .EquipUnitUID = 1}));
    AddSceneCard(New<BRSceneCard>({.UID = 20}));
    AddAccessory(New<BRAccessoryInfo>({.UID = 30, .EquipUnitUID = 2}));
    const struct {
        const char* name;
        Slots saved, worn, changes;
    } cases[] = {
        {"already worn", {{Weapon, 55}}, {{Weapon, 55}, {Armor, -1}}, {}},
        {"free things",
         {{SceneCardSlot2, 20}, {Skin, 700}, {Weapon, 101}},
         {},
         {{Weapon, 101}, {SceneCardSlot2, 20}, {Skin, 700}}},
        {"saved empty", {}, {{Gloves, 3}}, {{Gloves, -1}}},
        {"no longer owned", {{Weapon, 102}, {ArtifactArmor, 21}}, {}, {{Weapon, -1}, {ArtifactArmor, -1}}},
        {"on another hero", {{Accessory1, 30}}, {}, {{Accessory1, -1}}},
        {"in its other slot",
         {{ArtifactWeapon, 20}},
         {{SceneCardSlot3, 20}, {ArtifactArmor, 20}},
         {{ArtifactArmor, -1}, {ArtifactWeapon, 20}}},
        {"two that have changed places",
         {{ArtifactWeapon, 20}, {ArtifactArmor, 22}},
         {{ArtifactWeapon, 22}, {ArtifactArmor, 20}},
         {{ArtifactArmor, -1}, {ArtifactWeapon, -1}, {ArtifactWeapon, 20}, {ArtifactArmor, 22}}},
        {"slots that are not put back", {{SceneCardSlot3, 20}}, {{Accessory2, 5}}, {}},
    };
    for (const auto& c : cases) {
        SetEquipSaveData(0, Wearing(c.saved));
        std::vector<Ref<BRUnitEquipInfo>> asked;
        SetUnitSaveEquip(*GetEquipSaveData(0, 5), Wearing(c.worn), asked, true);
        // The lists are compared in order. A thing that moves must leave its old slot first, so
        // two artifacts that swap places take four changes: both slots emptied, then both filled.
        const auto slotAndKey = [](const BRUnitEquipInfo& change) {
            return std::pair(EItemType(change.ItemType), change.ItemKey);
        };
        EXPECT_EQ(FieldOfEach(asked, slotAndKey), c.changes) << c.name;
    }
}

TEST_F(EquipSets, StrippingSparesTheSkinUnlessAsked)
{
    const auto hero = Wearing({{Skin, 700}, {Accessory1, 30}, {Armor, -1}, {Weapon, 101}});
    std::vector<Ref<BRUnitEquipInfo>> baseSet, allButSkin, all;
    SetUnitEmptyBaseSetEquip(hero, baseSet);
    SetUnitEmptyEquip(hero, allButSkin, false);
    SetUnitEmptyEquip(hero, all, true);
    const auto slot = [](const BRUnitEquipInfo& change) { return EItemType(change.ItemType); };
    // The changes follow the order of the slots, not the order in which things were put on, and
    // the empty armor slot asks for nothing.
    EXPECT_THAT(FieldOfEach(baseSet, slot), testing::ElementsAre(Weapon));
    EXPECT_THAT(FieldOfEach(allButSkin, slot), testing::ElementsAre(Weapon, Accessory1));
    EXPECT_THAT(FieldOfEach(all, slot), testing::ElementsAre(Weapon, Accessory1, Skin));
}
