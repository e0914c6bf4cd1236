/*
 * Checks the basic values and services of the engine: number and text formatting, dates, UTF-16
 * lengths, containers, sorting, codecs, colours, curves and files. Most tests hand a function an
 * edge case and compare the exact result, since rounding, overflow and broken input are where the
 * rules lie. The file tests work in the data folder and provoke failures by putting folders where
 * files belong.
 */
#include "engine/core/coding/base64.h"
#include "engine/core/coding/cipher.h"
#include "engine/core/coding/compression.h"
#include "engine/core/curve.h"
#include "engine/core/files.h"
#include "engine/core/format.h"
#include "engine/core/ordered_map.h"
#include "engine/core/preferences.h"
#include "engine/core/sort.h"
#include "support/engine_test.h"

#include <filesystem>

using testing::ElementsAre;

TEST(Format, NumbersFollowTheirForm)
{
    // Halves round away from zero, and a float is rounded by its short decimal form: 1.005f lies
    // just below 1.005 but still gives 1.01. A value that rounds to zero loses its minus sign.
    // INT64_MIN has no positive counterpart in 64 bits, so it cannot simply be negated.
    const std::tuple<FormatArg, const char*, const char*> cases[] = {
        {7, "D3", "007"},
        {-7, "D3", "-007"},
        {255, "X2", "FF"},
        {1234567, "N0", "1,234,567"},
        {-1234.5, "N1", "-1,234.5"},
        {999.995, "N2", "1,000.00"},
        {2.5f, "0", "3"},
        {-2.5f, "0", "-3"},
        {1.005f, "0.##", "1.01"},
        {0.04, "0.#", "0"},
        {-0.04, "0.#", "0"},
        {0, "#,##0", "0"},
        {5, "+#;-#", "+5"},
        {-5, "+#;-#", "-5"},
        {-1.256f, "0.##;-0.##", "-1.26"},
        {0.125f, "0.#%", "12.5%"},
        {0.1f, "", "0.1"},
        {1234.56789f, "", "1234.568"},
        {0.00025, "", "0.00025"},
        {"many", "N2", "many"},
        {INT64_MIN, "#,##0", "-9,223,372,036,854,775,808"},
    };
    for (const auto& [value, form, expected] : cases)
        EXPECT_EQ(FormatNumber(value, form), expected) << form;
}

TEST(Format, PlacesAreFilledOnceAndBrokenFormatsStay)
{
    // The text put in for {1} is itself "{0}" and is not filled again. Place {2} has no argument
    // and leaves nothing.
    EXPECT_EQ(Format("{1} of {0:N0} {{x}}{2}", 1000, "{0}"), "{0} of 1,000 {x}");
    // One fault leaves the whole format as it was.
    for (const auto* broken : {"{0", "a}b", "{x}", "{-1}", "{}"})
        EXPECT_EQ(Format(broken, 1), broken);
}

TEST(Format, KoreanParticlesFollowTheWordBeforeThem)
{
    // The particle depends on the last sound of the word, looking past a closing quote. A final
    // consonant takes 을, 이 and 으로, a vowel 를, 가 and 로; a final ㄹ, as in 칼, takes 로 all the same.
    // Numbers go by their Korean reading, and a Latin word keeps both forms.
    const std::tuple<FormatArg, const char*> cases[] = {
        {"마렌", "마렌을, ‘마렌’이, 마렌으로"},
        {"페이", "페이를, ‘페이’가, 페이로"},
        {"이드리스의 칼", "이드리스의 칼을, ‘이드리스의 칼’이, 이드리스의 칼로"},
        {10, "10을, ‘10’이, 10으로"},
        {2, "2를, ‘2’가, 2로"},
        {"Wren", "Wren을(를), ‘Wren’이(가), Wren(으)로"},
    };
    for (const auto& [word, expected] : cases)
        EXPECT_EQ(FormatList("{0}을(를), ‘{0}’이(가), {0}(으)로", std::array{word}), expected);
}

TEST(Numbers, ParseAndConvertWithoutSurprises)
{
    EXPECT_EQ(ParseInt(" +12 "), 12);
    for (const auto* text : {"", "1.0", "2147483648", "+-1", "1 2"})
        EXPECT_FALSE(ParseInt(text)) << text;
    EXPECT_EQ(Truncate(-1.9f), -1);
    // Out of range stops at the limit and NaN becomes 0, where a plain cast would be undefined.
    EXPECT_EQ(Truncate(1e30f), INT32_MAX);
    EXPECT_EQ(Truncate(NAN), 0);
    EXPECT_EQ(InPercent(0.07f), 7);
    EXPECT_EQ(InPercent(1e-9f), 1e-7);
    // 0.29f is slightly less than 0.29, so cutting the exact product would give 28. Real fractions
    // are cut towards zero: -57.5 becomes -57.
    EXPECT_EQ(ToPercent(0.29f), 29);
    EXPECT_EQ(ToPercent(-0.575f), -57);
    EXPECT_EQ(SaturatingMultiply(INT64_MAX, -2), INT64_MIN);
}

TEST(DateTime, CountsFromTheYearOneAndStopsAtItsEnds)
{
    const DateTime leapDay(2024, 2, 29, 23, 59, 58);
    EXPECT_EQ(DateTime(1970, 1, 1).Ticks(), 621355968000000000);
    EXPECT_EQ(std::tuple(leapDay.DayOfYear(), leapDay.DayOfWeek()), std::tuple(60, 4));
    EXPECT_EQ(leapDay.AddSeconds(2).ToString(), "2024-03-01 00:00:00");
    // 2025 has no 29 February, so the day falls back to the 28th.
    EXPECT_EQ(leapDay.AddMonths(12).ToString("yy/M/d h tt"), "25/2/28 11 PM");
    EXPECT_EQ(DateTime::Parse("2024-02-29T23:59:58.5"), leapDay.AddMilliseconds(500));
    EXPECT_EQ(DateTime::Parse("2/29/2024 23:59:58.5"), leapDay.AddMilliseconds(500));
    EXPECT_FALSE(DateTime::Parse("2023-02-29"));
    // Results beyond either end stop there instead of wrapping.
    EXPECT_EQ(DateTime().AddDays(-1), DateTime::Least());
    EXPECT_EQ(leapDay.AddDays(1e30), DateTime::Greatest());

    const auto ago = leapDay - DateTime(2024, 3, 2, 1, 0, 0);
    // The difference is minus 1 day, 1 hour and 2 seconds. Each part carries the sign, and
    // TotalHours drops the seconds.
    EXPECT_EQ(std::tuple(ago.Days(), ago.Hours(), ago.Seconds(), ago.TotalHours()), std::tuple(-1, -1, -2, -25));
}

TEST(Text, CountsUtf16UnitsAndSurvivesBrokenBytes)
{
    const std::string text = "a용😀";
    EXPECT_EQ(Utf16Length(text), 4u);
    // The emoji takes two units, so a prefix of 3 would split it; it is left out whole.
    EXPECT_EQ(Utf16Prefix(text, 3), "a용");
    EXPECT_EQ(ToUtf8(ToUtf16(text)), text);
    // An overlong form and a sequence cut short each become one replacement character.
    EXPECT_EQ(ToUtf16("\xC0\x80x\xE2\x82"), u"\uFFFDx\uFFFD");
    // The sign × stands among the Latin capitals in Unicode, yet it is no letter and has to stay.
    EXPECT_EQ(ToLower("ÉCU×Я"), "écu×я");
    EXPECT_EQ(Trim("\u3000 a b \u3000 "), "a b");
    EXPECT_TRUE(Trim("\u3000").empty());
}

TEST(OrderedMap, ReplacingKeepsThePlaceAndAddingAgainMovesToTheEnd)
{
    OrderedMap<int, std::string> map = {{3, "a"}, {1, "b"}, {2, "c"}, {9, "d"}};
    map.Set(1, "B");
    map.Remove(3);
    // Key 3 was removed and so comes back at the end, whereas key 1 kept its place. The order is
    // now 1, 2, 9, 3.
    map.Set(3, "A");
    EXPECT_FALSE(map.Add(2, "x"));
    auto copy = map;
    map.RemoveIf([](int key, auto&) { return key != 9; });

    EXPECT_THAT(copy.Values(), ElementsAre("B", "c", "d", "A"));
    EXPECT_THAT(map.Keys(), ElementsAre(9));
}

TEST(Sort, KeepsEqualKeysInOrderBothWays)
{
    std::vector<int> list(40);
    std::iota(list.begin(), list.end(), 0);
    // The 20 odd numbers come first, still rising. Sorting upwards and then reversing would turn
    // equal keys round.
    SortByDescending(list, [](int n) { return n % 2; });
    EXPECT_TRUE(list[0] == 1 && std::is_sorted(list.begin(), list.begin() + 20) && std::is_sorted(list.begin() + 20, list.end()));
}

TEST(Codecs, RefuseWhatIsCutTooLargeOrForeign)
{
    const std::string data(100'000, 'x');
    const auto packed = Deflate(data);
    EXPECT_EQ(Inflate(packed, data.size()), data);
    // The limit is the size of the unpacked data: one byte too few refuses the result instead of
    // cutting it.
    EXPECT_FALSE(Inflate(packed, data.size() - 1));
    EXPECT_FALSE(Inflate(packed.substr(0, packed.size() - 1), data.size()));

    EXPECT_EQ(ToBase64("hero"), "aGVybw==");
    EXPECT_EQ(FromBase64("aGVy\nbw=="), "hero");
    EXPECT_FALSE(FromBase64("aG=ybw=="));

    const std::string key(32, 'k');
    const std::string vector(16, '\0');
    EXPECT_EQ(AesDecrypt(*AesEncrypt("hero", key, vector), key, vector), "hero");
    // AES works on blocks of 16 bytes, so 15 bytes cannot be a whole message.
    EXPECT_FALSE(AesDecrypt("fifteen bytes..", key, vector));
}

TEST(Looks, ColoursAndCurvesReadTheirTextForms)
{
    EXPECT_EQ(Color::Parse("#F80")->ToHex(), "#FF8800FF");
    // 50% of 255 is 127.5, rounded up to 128, or 80 in hex.
    EXPECT_EQ(Color::Parse("night 50%")->ToHex(), "#0B151C80");
    EXPECT_FALSE(Color::Parse("night 150%"));
    EXPECT_FALSE(Color::Parse("#12345"));
    EXPECT_FALSE(Color::Parse("#GG0000"));

    // A key is time, value, slope in, slope out. The first key leaves its slopes out and gets that
    // of the line to the next, 1 / 0.5 = 2. At 0.625, a quarter into the second part, 1 - 3/16 +
    // 1/32 = 0.84375.
    const auto curve = FromJson<Curve>("[[0, 0], [0.5, 1, 2, 0], [1, 0, 0, 0]]");
    EXPECT_FLOAT_EQ(curve.Evaluate(0.25f), 0.5f);
    EXPECT_FLOAT_EQ(curve.Evaluate(0.625f), 0.84375f);
    EXPECT_FLOAT_EQ(curve.Evaluate(2), 0);
}

using LocalFiles = EngineTest;

TEST_F(LocalFiles, AFailedWriteKeepsTheOldFileAndAnUnreadableOneIsSetAside)
{
    const auto path = Files::DataFolder() + "/preferences.json";
    // The text breaks off inside the second entry. The whole entry before it is kept, and the
    // damaged file is moved aside unchanged.
    const std::string damaged = R"([{"key": "kept", "value": "whole"}, {"key": "brok)";
    Files::Write(path, damaged);
    Preferences::Set("key", "value");
    EXPECT_EQ(Preferences::Get("kept"), "whole");
    EXPECT_EQ(Files::Read(path + ".unreadable"), damaged);

    // This makes a folder of the name under which the new file is first written, so the next Set
    // cannot store its value.
    Files::Write(path + ".new/in the way", "");
    Preferences::Set("key", "other");
    EXPECT_EQ(Preferences::Get("key"), "value");

    Files::Delete(Files::DataFolder());
    // Now preferences.json is itself a folder. It is set aside with its content, in place of the
    // earlier .unreadable file.
    Files::Write(path + "/no text", "");
    Preferences::Set("key", "newest");
    EXPECT_EQ(Preferences::Get("key"), "newest");
    EXPECT_TRUE(Files::Exists(path + ".unreadable/no text"));
}

TEST_F(LocalFiles, ANewDataFolderIsClosedToOtherUsers)
{
    const std::string folder = Files::DataFolder() + "/new";
    Files::SetDataFolder(folder);
    EXPECT_EQ(std::filesystem::status(folder).permissions(), std::filesystem::perms::owner_all);
}
