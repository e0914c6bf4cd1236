/*
 * Builds small screens from snippets of keys and compares what the inspector finds on them with
 * the faults expected. FindingsOn does the whole round: it builds the screen, looks, shortens each
 * finding to its fault and the last part of its path, and destroys the screen again. The tests
 * feed it planted faults, the same faults declared as intended, texts that are missing, and
 * layouts that must yield nothing.
 */
#include "framework/inspector/inspector.h"

#include "content/texts/bm_string.h"
#include "support/world_test.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class InspectorTest : public WorldTest {
protected:
    // Of a screen with these keys, as "Fault Name".
    static std::vector<std::string> FindingsOn(std::string_view keys)
    {
        // fmt turns the doubled braces into single ones, so the keys land beside "template" in the
        // same object. They must be bare members, without braces of their own around them.
        const auto screen = Build(fmt::format(R"({{"template": "Screen", {}}})", keys));
        std::vector<std::string> found;
        for (const auto& finding : Inspector::Look())
            found.push_back(fmt::format("{} {}", finding.fault, Split(finding.path, '/').back()));
        // Look takes no screen to look at, so one left standing could mix its findings into those
        // of the next call.
        screen->Destroy();
        return found;
    }
};

TEST_F(InspectorTest, FindsEachPlantedFaultUnlessItIsIntended)
{
    using enum Fault;
    const std::pair<Fault, const char*> planted[] = {
        {TextCut, R"("+A": {"at": "60x30", "Label": {"text": "Far too long", "overflow": "Ellipsis"}})"},
        {TextCut, R"("+A": {"at": "60x90", "Label": {"text": "Unbreakable"}})"},
        {TextCut, R"("+A": {"at": "left -100,0 200x30", "Label": {"text": "Half gone"}})"},
        {TextOutside, R"("+A": {"at": "60x30", "Label": {"text": "Far too long", "wrap": false}})"},
        {TextOutside, R"("+A": {"at": "60x30", "Label": {"text": "Far too long"}})"},
        {TextOverlap, R"("+B": {"template": "Text", "text": 80}, "+A": {"template": "Text", "at": "10,8", "text": 80})"},
        {TextSmall, R"("+A": {"at": "70x30", "Label": {"text": "Far too long", "wrap": false, "autoSize": true}})"},
        {TextFaint, R"("+B": "Row", "+A": {"template": "Text", "Label": {"text": "Seen <color=line>hardly"}})"},
        {TextUnfilled, R"("+A": {"template": "Text", "text": "heroLevel"})"},
        {GlyphMissing, R"("+A": {"template": "Text", "Label": {"text": "\u0E01\u0915"}})"},
        {SpriteMissing, R"("+A": {"at": "64x64", "Image": {}})"},
        {SpriteStretched, R"("+A": {"at": "64x40", "Image": {"sprite": "icon_gold"}})"},
        {Unwired, R"("+A": {"PopupboxConfirm": {"enabled": false, "textDesc": null}})"},
        {ControlCut, R"("+A": {"template": "Button", "at": "right 40,0"})"},
        {ControlCovered, R"("+A": "Button", "+B": "Panel")"},
        {ControlOverlap, R"("+B": "Button", "+A": {"template": "Button", "at": "200,0"})"},
        {ControlSmall, R"("+A": {"at": "200x30", "Button": {}})"},
    };
    for (const auto& [fault, keys] : planted) {
        // ElementsAre compares the whole list: each snippet may yield its one fault on A and
        // nothing else, neither a second fault nor one on B.
        EXPECT_THAT(FindingsOn(keys), ElementsAre(fmt::format("{} A", fault))) << keys;
        // The same name that begins a finding is what "faults" takes, and it is declared on the
        // screen, not on A itself.
        EXPECT_THAT(FindingsOn(fmt::format(R"("Intended": {{"faults": ["{}"]}}, {})", fault, keys)), IsEmpty()) << keys;
    }
}

TEST_F(InspectorTest, FindsTheMissingTextsOfTemplatesAndOfCode)
{
    // Contains, unlike the exact lists elsewhere, lets other findings stand beside this one.
    EXPECT_THAT(FindingsOn(R"("+A": {"template": "Text", "text": "no.such.text"})"), testing::Contains("TextMissing A"));
    BMString::GetString(-1);
    BMString::GetString(777777);
    // The two lookups were made before this empty screen was built, and together they show up as a
    // single finding. The last part of its path is empty, hence the space at the end.
    EXPECT_THAT(FindingsOn(R"("+A": {})"), ElementsAre("TextMissing "));
}

TEST_F(InspectorTest, LeavesAloneWhatScrollsOrLiesBelowAnotherLayer)
{
    // Each snippet comes close to a fault. The last one, for example, has the unfilled "heroLevel"
    // text of the table above, but a cover fills the screen over it.
    for (const char* keys : {
             R"("+List": {"template": "List", "at": "300x110", "/Content": {"+": [{"template": "Button", "text": 80},
                 {"template": "Button", "text": 80}, {"template": "Button", "text": 80}]}})",
             R"("+A": {"template": "Button", "text": 80}, "+Overlay": "Background", "+B": {"template": "Button", "text": 80})",
             R"("+A": {"template": "Text", "text": 80}, "+Tip": {"template": "Panel", "+B": {"template": "Text", "text": 80}})",
             R"("+Card": {"at": "400x400", "Button": {}}, "+A": {"template": "IconButton", "at": "120,120"})",
             R"("+A": {"at": "20x20", "Image": {}, "Button": {}, "CanvasGroup": {"alpha": 0}})",
             R"("+A": {"template": "Text", "text": "heroLevel"}, "+Cover": {"at": "fill", "Image": {"color": "night"}})",
         })
        EXPECT_THAT(FindingsOn(keys), IsEmpty()) << keys;
}

} // namespace
