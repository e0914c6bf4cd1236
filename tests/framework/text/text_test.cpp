/*
 * Covers the texts of the game and the filter for unwanted words. The tests of Texts choose a
 * language through the unsaved account data, load its table and look at strings, fonts, labels and
 * pictures. Those of WordFilter need no tables: they add words to the lists themselves and check
 * masking and refusal. The lists start empty for each test, and several expectations rely on that.
 */
#include "account/auth.h"
#include "base/enums/bm_error.h"
#include "base/settings.h"
#include "content/texts/bm_string.h"
#include "content/texts/fonts.h"
#include "content/texts/word_filter.h"
#include "engine/draw/material.h"
#include "engine/draw/text/font.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "support/world_test.h"

using enum IMPL_SLANG_FILTER;

namespace {

constexpr TablePack StringTables{"script/string", false};

class Texts : public WorldTest {
protected:
    static void Choose(Language language)
    {
        // The choice must be written before LoadStringInfo, which picks its table by it. A broken
        // table makes this throw.
        BMAuth::Unsaved().selectLanguage = ToInt(language);
        BMString::LoadStringInfo();
    }
};

TEST_F(Texts, TheLanguageComesFromEditionThenChoiceThenCountry)
{
    using enum Language;
    // In the first case the choice 14 wins over nation 23. In the second -1 means that nothing is
    // chosen, so nation 22 leads to Japanese.
    const struct {
        std::int32_t chosen, nation;
        Language expected;
    } cases[] = {{14, 23, French}, {-1, 22, Japanese}, {41, 23, Korean}};
    for (const auto& one : cases) {
        BMAuth::Unsaved().selectLanguage = one.chosen;
        BMAuth::Unsaved().selectNationID = one.nation;
        EXPECT_EQ(BMString::CurrentLanguage(), one.expected);
    }
    BMAuth::Unsaved() = {};
    // French can be chosen, as above, but the same number given as a nation does not lead to it.
    BMAuth::Unsaved().selectNationID = ToInt(French);
    EXPECT_NE(BMString::CurrentLanguage(), French);

    // This edition overrides the Japanese chosen next, for both the text and the font material.
    Settings::Current().identifier = "com.bromworks.avglobal";
    Choose(Japanese);
    EXPECT_EQ(BMString::GetString(80), "是");
    EXPECT_EQ(BMString::GetMaterial(BRFontType::ETitle)->name, "Fonts/NotoSansCJKtc_Medium_line");
}

TEST_F(Texts, EveryLanguageHasItsFontsAndATextForEveryError)
{
    for (const Language language : {Language::English, Language::French, Language::Japanese, Language::Korean}) {
        Choose(language);
        for (const BRFontType type : EnumValues<BRFontType>()) {
            // The order of the enum matters here: types up to ESystem have no font or material,
            // while those after it need both in every language.
            EXPECT_EQ(bool(BMString::GetFont(type)), type > BRFontType::ESystem) << EnumName(type);
            EXPECT_EQ(bool(BMString::GetMaterial(type)), type > BRFontType::ESystem) << EnumName(type);
        }
        for (const BMError error : EnumValues<BMError>())
            EXPECT_EQ(BMString::GetErrorString(ToInt(error)).empty(), error <= BMError::Error_Invisible) << EnumName(error);
    }
}

TEST_F(Texts, ABrokenTableLeavesTheOldTexts)
{
    LayTable(StringTables, "av_string_Korean", "{broken");
    // The new table has to be read completely before the old texts are given up, so "Yes" is still
    // there after the failure.
    EXPECT_THROW(Choose(Language::Korean), TableError);
    EXPECT_EQ(BMString::GetString(80), "Yes");
    EXPECT_EQ(BMString::GetString(-1, 5), "");
}

TEST_F(Texts, ALabelKeepsWhatCodeWroteBeforeItWasShown)
{
    // The root starts inactive, so SetText comes before the label is first shown. Showing it must
    // not put the bare text 114 over "5m". An empty BCTMPro must leave the label's own text alone.
    const auto root = Build(R"({"active": false,
        "+Filled": {"text": 114, "Label": {}},
        "+Plain": {"Label": {}, "BCTMPro": {"stringID": 80, "fontType": "Number"}},
        "+Own": {"Label": {"text": "own"}, "BCTMPro": {}}})");
    root->Find("Filled")->Get<BCTMPro>()->SetText(5);
    root->Show(true);

    const auto label = [&](const char* name) { return root->Find(name)->Get<Label>(); };
    EXPECT_EQ(label("Filled")->Text(), "5m");
    EXPECT_EQ(label("Plain")->Text(), "Yes");
    EXPECT_EQ(label("Plain")->GetFont(), BMString::GetFont(BRFontType::Number));
    EXPECT_EQ(label("Own")->Text(), "own");
}

TEST_F(Texts, PicturesAndObjectsFollowTheLanguage)
{
    const auto root = Build(R"({
        "+Word": {"Image": {}, "MultilanguegeImgHelper": {"textureIconFileName": 1}},
        "+BuiltIn": {"Image": {}, "MultilanguegeImgHelper": {"textureIconFileName": 3, "useType": "APK"}},
        "+NotInEnglish": {"NationObjectOffHelper": {}},
        "+West": {"NationObjectOffHelper": {"useType": "FR", "useType2": "US", "offType": "NOTSAME"}}})");
    EXPECT_FALSE(root->Find("NotInEnglish")->IsOn());
    EXPECT_TRUE(root->Find("West")->IsOn());

    Frames();
    const auto english = root->GetBelow<Image>()->GetSprite();
    Choose(Language::Korean);
    Frames();
    // Without this check the comparison below would also pass if the first picture had never
    // loaded.
    EXPECT_TRUE(english);
    EXPECT_NE(root->GetBelow<Image>()->GetSprite(), english);
    EXPECT_EQ(root->Find("BuiltIn")->Get<Image>()->GetSprite(), TakeAsset<Sprite>("res:spKorean/ml_3"));

    // With no language chosen, neither kind of helper turns its object off.
    BMAuth::Unsaved().selectLanguage = -1;
    for (const char* fields : {"{}", R"({"offType": "NOTSAME"})"})
        EXPECT_TRUE(Build(fmt::format(R"({{"NationObjectOffHelper": {}}})", fields))->IsOn()) << fields;
}

using WordFilter = EngineTest;

TEST_F(WordFilter, MasksTheLongestWordThroughSpacesAndFillers)
{
    BMString::AddEventSlang("Event");
    EXPECT_EQ(BMString::Filter("event"), "event") << "nothing is masked before the chat list is there";

    for (const char* word : {"abc", "xy", "XYZW", "바보"})
        BMString::AddSlang(word, SLANG_FILTER_CHAT);
    // In "A b#c!" case is ignored, the "#" gets a heart and the space vanishes, so five characters
    // become four hearts. "xyzw" is masked whole, but "xyzq" only as far as "xy". A dot is no
    // filler, so "a.bc #" stays.
    const std::pair<const char*, const char*> cases[] = {
        {"A b#c!", "♥♥♥♥!"}, {"abc  ", "♥♥♥"},        {" abc", " ♥♥♥"},         {"abc d", "♥♥♥ d"},   {"xyzq", "♥♥zq"},
        {"xyzw", "♥♥♥♥"},    {"😀바 보야", "😀♥♥야"}, {"an EVENT", "an ♥♥♥♥♥"}, {"a.bc #", "a.bc #"}, {"", ""},
    };
    for (const auto& [text, masked] : cases)
        EXPECT_EQ(BMString::Filter(text), masked);

    BMString::ClearEventSlang();
    EXPECT_EQ(BMString::Filter("event"), "event");
}

TEST_F(WordFilter, RefusesNamesWithAListedWordOrPunctuation)
{
    // The same name is refused below: the space only counts once the nickname list has a word.
    EXPECT_FALSE(BMString::HasSlang("a b", SLANG_FILTER_NICKNAME));
    BMString::AddSlang("admin", SLANG_FILTER_NICKNAME);
    BMString::AddEventSlang("event");
    // A listed word is found inside a name whatever its case, but part of it is not enough. Event
    // words do not apply to names.
    const std::pair<const char*, bool> cases[] = {
        {"TheADMIN7", true}, {"a b", true}, {"a\\b", true}, {"admi", false}, {"event", false},
    };
    for (const auto& [name, isRefused] : cases)
        EXPECT_EQ(BMString::HasSlang(name, SLANG_FILTER_NICKNAME), isRefused) << name;
}

} // namespace
