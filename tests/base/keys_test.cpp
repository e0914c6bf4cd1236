/*
 * Checks that keys made from records equal the keys built by hand from their parts, and that small
 * neighbouring keys hash without a collision.
 */
#include "base/records/all.h"
#include "base/type3_int64.h"
#include "base/type3_int64_key.h"
#include "base/type3_key.h"

#include <gtest/gtest.h>
#include <unordered_set>

TEST(Keys, AnOwnedThingIsKeyedByTypeIdAndTheLowHalfOfItsUid)
{
    BRUnitInfo hero;
    hero.ID = 27;
    // The low 32 bits are 1, and the high half is dropped.
    hero.UID = 0x1'0000'0001;
    EXPECT_EQ(Type3Key::GetKey(hero), Type3Key::GetKey(1, 27, 1));

    BRAccessoryInfo accessory;
    accessory.ID = 4;
    // Read as a signed 32-bit number, this is -2.
    accessory.UID = 0xFFFF'FFFE;
    EXPECT_EQ(Type3Key::GetKey(accessory), Type3Key::GetKey(137, 4, -2));
}

TEST(Keys, AnAlienDungeonAndItsPlayShareAKey)
{
    BRAlienDungeonInfo dungeon;
    BRAlienDungeonPlayInfo play;
    dungeon.UID = play.UID = 5'000'000'000;
    dungeon.AccountID = play.DetectAccountID = 8;
    EXPECT_EQ(Type3Int64Key::GetKey(dungeon), Type3Int64Key::GetKey(play));
    EXPECT_EQ(Type3Int64Key::GetKey(play), Type3Int64Key::GetKey(5'000'000'000, 8, -1));
}

TEST(Keys, NeighbouringKeysHashApart)
{
    constexpr int Side = 20;
    std::unordered_set<std::size_t> hashes;
    // The digits of i in base 20, less one, make the key: 0 gives -1, -1, -1 and 7999 gives 18,
    // 18, 18.
    for (int i = 0; i < Side * Side * Side; ++i)
        hashes.insert(std::hash<Type3int64>{}(Type3int64::GetKey(i % Side - 1, i / Side % Side - 1, i / Side / Side - 1)));
    EXPECT_EQ(std::ssize(hashes), Side * Side * Side);
}
