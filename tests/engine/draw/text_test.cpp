/*
 * Checks text in three layers: Markup::Parse turns tags into styled characters, TextBlock lays
 * them out in a box, and drawing puts them on a canvas whose pixels are read back. The layout
 * tests share one block, which Set fills with text, box and style before carets, sizes or counts
 * are asked for. The drawing tests paint a frame first and then measure the rectangle covered by
 * one exact colour.
 */
#include "engine/core/text.h"
#include "engine/draw/text/markup.h"
#include "engine/draw/text/text_block.h"
#include "engine/scene/pack.h"
#include "support/drawing_test.h"

namespace {

std::string Shown(std::string_view markup)
{
    std::string text;
    for (const StyledCharacter& character : Markup::Parse(markup, 20))
        AppendCodePoint(text, character.code);
    return text;
}

TEST(Markup, TakesOnlyItsOwnTags)
{
    // What is not a complete, valid tag stays as plain text, such as <#12> or <size=big>. Closing
    // tags with nothing open vanish, and in "a<<b>b" the first < is kept because only the second
    // begins a tag.
    const std::pair<std::string, std::string> cases[] = {
        {"<b>a</b><i>b</i><color=red>c</color><size=+4>d</size><#FF000080>e", "abcde"},
        {"1 < 2 > 0 <3 <u>x</u> <#12> <color=nope> <size=big> <b", "1 < 2 > 0 <3 <u>x</u> <#12> <color=nope> <size=big> <b"},
        {"</b></color></size>a<<b>b", "a<b"},
        {Markup::Escape("<b><size=900>"), "<b><size=900>"},
    };
    for (const auto& [markup, shown] : cases)
        EXPECT_EQ(Shown(markup), shown);
    // Tags do not count as characters and the three bytes of 한 stay together. The opening tag is
    // kept, but no closing tag is added.
    EXPECT_EQ(Markup::FirstCharacters("<b>한a</b>b", 1), "<b>한");
}

TEST(Markup, ClosingATagBringsBackWhatWasBefore)
{
    const auto text = Markup::Parse("a<#FF0000>b<color=#00FF00><size=150%><b>c</b></size></color>d", 20);
    ASSERT_EQ(text.size(), 4u);
    EXPECT_FALSE(text[0].color);
    EXPECT_EQ(text[2].color, (Rgba{0, 255, 0, 255}));
    EXPECT_TRUE(text[2].bold && text[2].scale == 1.5f);
    // </color> closes only the innermost colour, so d is red again from the tag that was never
    // closed.
    EXPECT_EQ(text[3].color, (Rgba{255, 0, 0, 255}));
    EXPECT_TRUE(!text[3].bold && text[3].scale == 1);
}

class TextBlockTest : public EngineTest {
protected:
    void Set(std::string_view text, Vec2 box, const TextStyle& style = {.align = TextAlign::TopLeft})
    {
        block.SetText(text);
        block.SetBox(box);
        block.SetStyle(style);
    }

    // The characters that begin a further line.
    std::vector<int> LineStarts() const
    {
        std::vector<int> starts;
        // Runs up to and including CharacterCount, because the caret behind the last character may
        // stand on a line of its own: "1\n\n2\n" has five characters and gives 2, 3 and 5.
        for (int index = 1; index <= block.CharacterCount(); ++index)
            if (block.Caret(index).y != block.Caret(index - 1).y)
                starts.push_back(index);
        return starts;
    }

    TextBlock block;
};

TEST_F(TextBlockTest, BreaksLinesAsEachLanguageDoes)
{
    // Digits are 11 units wide, East Asian characters up to 20.
    const std::pair<std::string, std::vector<int>> cases[] = {
        {"111 222 3333", {8}},   {"1111111111", {7}},   {"1\n\n2\n", {2, 3, 5}},    {"가나 다라마", {3}},
        {"あいうえ。お", {3}},   {"あいうえっか", {3}}, {"あアイウエ", {1}},        {"11 222-aaa", {3}},
        {"11 222-aaaaa 4", {7}}, {"11 11 11 1", {6}},   {"11 11 11 1\n1", {6, 11}},
    };
    for (const auto& [text, starts] : cases) {
        Set(text, {85, 200});
        EXPECT_EQ(LineStarts(), starts) << text;
    }
}

TEST_F(TextBlockTest, FitsItsPreferredSizeAndShrinksOrIsCutInLess)
{
    constexpr std::string_view text = "The Tidecaller's <b>Staff</b>";
    Set(text, {});
    const Vec2 preferred{block.PreferredWidth(), block.PreferredHeight(block.PreferredWidth())};
    Set(text, preferred, {.autoSize = true});
    EXPECT_EQ(block.RenderedSize(), preferred);
    // One unit less than the preferred width forces a second line, which doubles the height.
    EXPECT_EQ(block.PreferredHeight(preferred.x - 1), 2 * preferred.y);

    // The height still suffices for one line, so it is the width that makes the font shrink.
    const Vec2 narrow{preferred.x * 0.76f, preferred.y};
    Set(text, narrow, {.autoSize = true});
    EXPECT_EQ(block.RenderedFontSize(), 15);
    // The box is far too small even at size 14, so minSize is where the shrinking stops.
    Set(text, {10, 10}, {.autoSize = true, .minSize = 14});
    EXPECT_EQ(block.RenderedFontSize(), 14);

    for (const bool wrap : {true, false}) {
        Set(text, narrow, {.wrap = wrap, .overflow = TextOverflow::Ellipsis});
        EXPECT_EQ(block.LineCount(), 1);
        EXPECT_LE(block.RenderedSize().x, narrow.x);
    }
}

TEST_F(TextBlockTest, EachCaretIsFoundAgainAtItsPlace)
{
    // The empty text still has caret 0. The other one mixes a letter group that fonts may join
    // into one glyph, two scripts, a forced line end and a trailing space.
    for (const std::string_view text : {"", "office 한글 wraps\nhere "}) {
        Set(text, {100, 100}, {.align = TextAlign::Right});
        for (int index = 0; index <= block.CharacterCount(); ++index)
            EXPECT_EQ(block.CharacterAt(block.Caret(index).Center()), index) << text;
    }
}

TEST_F(TextBlockTest, WorksOnlyAfterARealChange)
{
    // The counter is shared by all blocks, so only its growth counts. RenderedSize is asked for so
    // that the layout is really needed.
    const auto work = [&](std::string_view text) {
        const auto before = TextBlock::WorkCount();
        Set(text, {100, 100});
        block.RenderedSize();
        return TextBlock::WorkCount() - before;
    };
    work("骨");
    EXPECT_EQ(work("骨"), 0);
    // The same Han character can have another shape in another language, so a change of language
    // must undo the stored layout although the text is equal.
    Font::SetLanguage("ja");
    EXPECT_GT(work("骨"), 0);
}

TEST_F(TextBlockTest, AMissingGlyphIsLoggedOnce)
{
    // The invalid byte \xFF counts as a character too, which makes three. The code point that
    // occurs twice leaves a single warning.
    Set("\U0010FFFD\U0010FFFD\xFF", {100, 100});
    EXPECT_EQ(block.CharacterCount(), 3);
    EXPECT_THAT(TakeWarnings(), testing::ElementsAre(testing::HasSubstr("U+10FFFD")));
}

class TextDrawing : public DrawingTest {
protected:
    // The rectangle around all pixels of a colour.
    Rect Extent(Rgba color) const
    {
        // Without a matching pixel these starting values remain, least far beyond most, and the
        // result counts as empty. The far edge is x + 1 and y + 1, so a single pixel has a width
        // and height of 1.
        Vec2 least{1e6f, 1e6f};
        Vec2 most;
        for (int y = 0; y < 200; ++y) {
            for (int x = 0; x < 200; ++x) {
                if (At(x, y) != color)
                    continue;
                least = {std::min(least.x, float(x)), std::min(least.y, float(y))};
                most = {std::max(most.x, float(x + 1)), std::max(most.y, float(y + 1))};
            }
        }
        return Rect::Between(least, most);
    }

    TextBlock block;
};

TEST_F(TextDrawing, CentresCapitalsWithOutlineAndShadowAndHidesUntypedOnes)
{
    const Material look{
        .shader = Shader::Text, .outlineColor = {1, 0, 0, 1}, .outlineWidth = 3, .shadowColor = {0, 0, 1, 1}, .shadowY = -6};
    block.SetText("H<#00FF00>H");
    block.SetStyle({.font = TakeAsset<Font>("res:Fonts/bold"), .size = 30});
    block.SetBox({100, 100});
    // The box of 100 is drawn at double size, so its centre is at 100, the outline of 3 becomes 6
    // pixels and the shadow offset of 6 becomes 12.
    const Affine doubled = Affine::Of({}, 0, {2, 2});

    Paint([&] { block.Draw(doubled, Color::White(), &look); });
    EXPECT_NEAR(Extent(white).Center().y, 100, 1);
    EXPECT_NEAR(Extent(red).Center().x, 100, 1);
    EXPECT_EQ(Extent(white).y - Extent(red).y, 6);
    EXPECT_EQ(Extent(red).y - Extent(blue).y, 12);
    EXPECT_GT(Extent(green).x, 100);

    // The last argument shows only the first character. The layout remains that of both, so the
    // first H keeps its place on the left instead of moving to the centre.
    Paint([&] { block.Draw(doubled, Color::White(), &look, 1); });
    EXPECT_TRUE(Extent(green).IsEmpty());
    EXPECT_LT(Extent(red).Max().x, 105);
}

TEST_F(TextDrawing, KeepsAPileOfAccentsOnItsLine)
{
    std::string name = "a";
    for (int accent = 0; accent < 11; ++accent)
        AppendCodePoint(name, U'\u0301');
    block.SetText(name);
    block.SetStyle({.font = TakeAsset<Font>("res:Fonts/title"), .size = 40});
    block.SetBox({100, 100});
    Paint([&] { block.Draw({}, Color::White()); });
    // Eleven accents sit on one letter, yet the height must stay below one and a half times the
    // font size.
    EXPECT_LT(Extent(white).height, 60);
}

TEST_F(TextDrawing, SurvivesTheAtlasRunningOverWithinAFrame)
{
    block.SetText("H");
    block.SetBox({100, 100});
    Paint([&] { block.Draw({}, Color::White()); });
    const Rect alone = Extent(white);

    // Sixty different glyphs of size 400 are drawn after the H in the same frame. They begin at x
    // 600, outside the 200 by 200 pixels that Extent looks at, so the H must look just as it did
    // alone, in this frame and in the next.
    TextBlock large;
    std::string manyGlyphs;
    for (char32_t character = U'一'; character < U'一' + 60; ++character)
        AppendCodePoint(manyGlyphs, character);
    large.SetText(manyGlyphs);
    large.SetStyle({.size = 400, .align = TextAlign::Left, .wrap = false});
    Paint([&] {
        block.Draw({}, Color::White());
        large.Draw({.origin = {600, 400}}, Color::White());
    });
    EXPECT_EQ(Extent(white), alone);
    Paint([&] { block.Draw({}, Color::White()); });
    EXPECT_EQ(Extent(white), alone);
}

TEST_F(TextBlockTest, NoCharacterEndsTheGame)
{
    // The flag consists of two code points, so with two letters, the space and U+FFFF there are
    // six characters.
    Set("gg 🇰🇷\uFFFF", {100, 100});
    EXPECT_EQ(block.CharacterCount(), 6);
}

} // namespace
