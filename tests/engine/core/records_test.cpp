/*
 * Checks that records are read from JSON and written back by their field list, that faulty JSON is
 * reported with its place, and how Ref treats none and clones.
 */
#include "engine/core/json/json.h"

using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

ENUM(Metal, None = -1, Iron, Gold = 7, default_)

struct Gem {
    std::int32_t cut = 3;

    FIELDS(cut)
};

struct Thing {
    std::int64_t uid = -1;

    FIELDS(uid)
};

struct Ring : Thing {
    std::string name;
    Metal metal = Metal::Iron;
    float weight = 0;
    std::uint32_t crc = 0;
    bool default_ = false;
    Ref<Gem> gem;
    std::vector<Ref<Gem>> spares;
    std::array<std::int32_t, 2> dayCount{};

    FIELDS_OF(Thing, name, metal, weight, crc, default_, gem, spares, dayCount)
};

} // namespace

TEST(Records, JsonFollowsTheFieldListBothWays)
{
    // The text starts with a byte order mark and holds a raw line break. The uid is 2^53 + 1,
    // which a double cannot hold; [5] gives a Gem's values in field order, and day2Count fills the
    // second place of dayCount.
    const auto ring = FromJson<Ring>(
        "\xEF\xBB\xBF{\"crc\": 4294967295, \"unknown\": [1], \"uid\": 9007199254740993, \"weight\": 0.1,"
        "\"name\": \"a,\n\\\"b\", \"metal\": \"default\", \"default\": null, \"spares\": [[5]], \"day2Count\": 4}");
    EXPECT_FALSE(ring.gem);
    const auto text = ToJson(ring);
    // Fields of the base come first. default_ follows Gold = 7 and so is 8, and a gem that is none
    // is written with the defaults of Gem.
    EXPECT_EQ(text, R"({"uid":9007199254740993,"name":"a,\n\"b","metal":8,"weight":0.1,"crc":4294967295,"default":false,)"
                    R"("gem":{"cut":3},"spares":[{"cut":5}],"dayCount":[0,4]})");
    EXPECT_EQ(ToJson(FromJson<Ring>(text)), text);
}

TEST(Records, BrokenJsonNamesItsPlace)
{
    // Rows, lines and columns count from 1: column 12 is the brace after the surplus comma.
    const std::pair<const char*, const char*> cases[] = {
        {R"([{}, {"spares": [{"cut": "x"}]}])", "row 2, field spares, row 1, field cut: \"x\" is not a whole number"},
        {R"([{"crc": -1}])", "row 1, field crc: -1 is out of range"},
        {R"([{"metal": "Tin"}])", "no enumerator Tin"},
        {R"([{"dayCount": [1, 2, 3]}])", "only 2 places"},
        {"[{\"uid\": 1},\n {\"uid\" 2}]", "line 2, column 9"},
        {"[{\"uid\": 1,}]", "line 1, column 12"},
        {"", "line 1, column 1"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_THAT([&] { FromJson<std::vector<Ring>>(text); }, ThrowsMessage<JsonError>(HasSubstr(expected)));
}

TEST(Records, AReferenceThatIsNoneThrowsAndACloneIsANewRecord)
{
    Ref<Gem> gem;
    EXPECT_THAT([&] { gem->cut = 1; }, ThrowsMessage<std::logic_error>(HasSubstr("Gem used while none")));

    const Ref<const Gem> row = Ref<Gem>::Make();
    // Cloning a Ref to const gives a Gem that may be changed, apart from the row.
    gem = row.Clone();
    gem->cut = 9;
    EXPECT_EQ(row->cut, 3);
    EXPECT_EQ(EnumName(Metal(5)), "5");
}
