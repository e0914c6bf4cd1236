/*
 * Lays JSON tables into the packs and checks what their loaders accept, how they report a bad row
 * and which of several rows with one key wins. A load that fails throws a TableError, whose text
 * ErrorOf hands back for comparison. The cipher test needs no world and compares with fixed cipher
 * texts, so a change of format shows even where encrypting and decrypting still agree.
 */
#include "content/tables/table_loader.h"

#include "base/settings.h"
#include "content/assets/asset.h"
#include "content/rows/resource_rows.h"
#include "content/rows/sound_rows.h"
#include "content/tables/constants.h"
#include "content/tables/table_cipher.h"
#include "data/rules/resources.h"
#include "data/rules/shops/shops.h"
#include "engine/core/coding/base64.h"
#include "support/world_test.h"

namespace {

class TableLoader : public WorldTest {
protected:
    static std::string ErrorOf(const std::function<void()>& load)
    {
        // Only TableError is caught, so an exception of another type still fails the test.
        try {
            load();
        } catch (const TableError& error) {
            return error.what();
        }
        return "no error";
    }
};

TEST_F(TableLoader, ABrokenTableNamesItselfWithRowAndField)
{
    // 3000000000 is above 2147483647, the most a signed 32-bit field holds. The last three texts,
    // cut short, an object and null, fail as a whole, so no row is named.
    const std::pair<const char*, const char*> cases[] = {
        {R"([{"advertType": 1}, {"maxCount": "three"}])", "table advertInfo: row 2, field maxCount"},
        {R"([{"advertType": 3000000000}])", "table advertInfo: row 1, field advertType"},
        {R"([{"advertType": 1}, {"advertType": 1}])",
         R"(table advertInfo: row 2 repeats the key of an earlier row: {"advertType":1)"},
        {R"([{"advertType": 1})", "table advertInfo: "},
        {R"({"advertType": 1})", "table advertInfo: "},
        {"null", "table advertInfo: "},
    };
    for (const auto& [json, beginning] : cases) {
        const std::string error = ErrorOf([&] { SetTable(ResourceTables, "advertInfo", json); });
        EXPECT_TRUE(error.starts_with(beginning)) << json << " gave " << error;
    }
    EXPECT_EQ(ErrorOf([] { ResourceTables.Text("Nowhere"); }), "table Nowhere: it is missing from the pack script/resource");
}

TEST_F(TableLoader, AWrongKeyIsNamedButNeverShown)
{
    // This key has a valid length of 32 bytes, so it fails for its content, not its size.
    // Comparing the whole message proves that no key text is in it.
    Settings::Current().tableKey = "another key of thirty-two bytes!";
    EXPECT_EQ(ErrorOf([] { UnitTables.Text("CollectionBook"); }), "table CollectionBook: it does not decrypt with the table key");
}

TEST_F(TableLoader, OfEqualKeysTheFirstOrTheLastStaysWhereThatIsAskedFor)
{
    LayTable(UnitTables, "CollectionBook", R"([{"soundID": 1, "filename": "first"}, {"soundID": 2},
        {"soundID": 1, "filename": "last"}])");
    OrderedMap<std::int32_t, Ref<const EffectSoundInfo>> sounds;
    UnitTables.Map("CollectionBook", sounds, &EffectSoundInfo::soundID, RepeatedKey::KeepFirst);
    EXPECT_EQ(sounds.Get(1)->filename, "first");
    UnitTables.Map("CollectionBook", sounds, &EffectSoundInfo::soundID, RepeatedKey::KeepLast);
    EXPECT_EQ(sounds.Get(1)->filename, "last");
    EXPECT_EQ(sounds.Keys(), (std::vector{1, 2}));
}

TEST_F(TableLoader, TheGeneralTablesFollowTheirFillRules)
{
    LayTable(ResourceTables, "ResourceTable", R"([{"ResourceID": 5, "NameID": 1}, {"ResourceID": 5, "NameID": 2},
        {"ResourceID": 6}])");
    LayTable(ResourceTables, "MonthlyDeal", R"([{"Day": 30}, {"Day": 7}])");
    SetTable(ResourceTables, "ConstValue", R"([{"MAX_FRIEND_COUNT": 1, "GUILD_RAID_MAX_TICKET_COUNT": 9},
        {"MAX_FRIEND_COUNT": 2}])");

    // ResourceTable keeps the first row of key 5, while the deal day is that of the last row, 7,
    // not the largest, 30. The last ConstValue row lacks the ticket count, so the 9 above it is
    // lost and 3 is read.
    EXPECT_EQ(BMResource::GetResourceInfoList().size(), 2u);
    EXPECT_EQ(BMResource::GetResourceInfo(5, 0, 0)->NameID, 1);
    EXPECT_EQ(BMResource::MaxMonthlyDealDay(), 7);
    EXPECT_EQ(BMResource::GetMaxFriendCount(), 2);
    EXPECT_EQ(BMResource::GetGuildRaidMaxTicketCount(), 3);
}

// The cipher texts were made with the openssl command and with Python's hashlib, not with this code.
TEST(TableCipher, ReadsWhatOtherToolsWrite)
{
    constexpr std::string_view Key = "0123456789abcdef0123456789abcdef";
    EXPECT_EQ(EncryptTable(R"([{"id":1}])", Key), "vorun:/DAoPDLgyspNTJ/fDZIJrw==");
    // The six characters before the base64 text are skipped unread, so another prefix works as
    // well.
    EXPECT_EQ(DecryptTable("anyone/DAoPDLgyspNTJ/fDZIJrw==", Key), R"([{"id":1}])");
    EXPECT_EQ(DecryptTable("vorun:mKxmdnEtCqBDAPHHR/XVLA==", Key.substr(0, 16)), "[]");
    EXPECT_EQ(DecryptTable("[1,22]", Key), "[1,22]");
    EXPECT_EQ(DecryptTable("vorun:/DAoPDLgyspNTJ/fDZIJrw==", "short"), "");
    EXPECT_EQ(DecryptTable("vorun:not base64!", Key), "");

    const std::string bytes = AESENC::AESEncrypt::AESEncrypt256("bytes", "password");
    EXPECT_EQ(ToBase64(bytes), "GkZC5elCcn9jTS74cCkaHw==");
    EXPECT_EQ(AESENC::AESEncrypt::AESDecrypt256(bytes, "password"), "bytes");
    // Three bytes are no whole 16-byte block. The raw-byte functions throw here, while the base64
    // pair below returns an empty text.
    EXPECT_ANY_THROW(AESENC::AESEncrypt::AESDecrypt256("cut", "password"));

    EXPECT_EQ(AESENC::AES::AESEncrypt128("영웅 1", "password"), "DPlheJWTAfKRnXjkC0genp==");
    EXPECT_EQ(AESENC::AES::AESDecrypt128("DPlheJWTAfKRnXjkC0genp==", "password"), "영웅 1");
    EXPECT_EQ(AESENC::AES::AESDecrypt128("cut", "password"), "");
    // The UTF-8 byte order mark must go first, or the six skipped characters would be counted from
    // the wrong place.
    EXPECT_EQ(DecryptTable("\xEF\xBB\xBF" + EncryptTable("[]", Key), Key), "[]");
}

} // namespace
