/*
 * Checks what comes out of packs: sprites of an atlas, broken pictures, shared materials and the
 * built-in fonts. The fixture writes a small PNG, tests put it into a pack under chosen names,
 * take assets from it and then collect the reported errors or warnings.
 */
#include "engine/core/files.h"
#include "engine/draw/atlas.h"
#include "engine/draw/text/font.h"
#include "engine/scene/pack.h"
#include "support/drawing_test.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// The single marked pixel shows whether a sprite was cut from the right place of its page.
class DrawAssets : public EngineTest {
protected:
    static constexpr Rgba Marked{10, 20, 30, 40};

    // 8 x 4 pixels, one of them marked.
    static std::string Png()
    {
        Pixels pixels = Pixels::Filled(8, 4);
        pixels.At(5, 1) = Marked;
        const std::string file = Files::DataFolder() + "/picture.png";
        EXPECT_TRUE(pixels.WritePng(file));
        return Files::Read(file).value_or("");
    }
};

TEST_F(DrawAssets, AnAtlasKeepsItsSoundSpritesAndNamesTheOthers)
{
    // Coin's borders of 1 + 2 pixels fit into its width of 4. The others each break one rule: x +
    // width overflows, page 1 does not exist, borders of 3 + 3 exceed 4, and a density of 0 cannot
    // divide.
    OpenPack("art", {{"icons.0.png", Png()}, {"icons.spriteatlas", R"({"pages": ["icons.0.png"], "sprites": [
        {"name": "Coin", "x": 4, "y": 1, "width": 4, "height": 2, "slice": [1, 0, 2, 0], "density": 2},
        {"name": "Wide", "x": 2147483647, "width": 4, "height": 2},
        {"name": "Lost", "page": 1, "width": 4, "height": 2},
        {"name": "Thick", "width": 4, "height": 2, "slice": [3, 0, 3, 0]},
        {"name": "Flat", "width": 4, "height": 2, "density": 0}]})"}});

    const auto coin = TakeAsset<Sprite>("art:icons/Coin");
    Pack::Close("art");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Wide"), HasSubstr("Lost"), HasSubstr("Thick"), HasSubstr("Flat")));
    // 4 x 2 pixels at density 2 measure 2 x 1. The pack is closed by now, so the sprite has to
    // hold its page itself.
    EXPECT_EQ(coin->Size(), (Vec2{2, 1}));
    EXPECT_EQ(coin->Uv(), (Rect{0.5f, 0.25f, 0.5f, 0.5f}));
    // The marked pixel (5, 1) less Coin's corner (4, 1) is (1, 0).
    EXPECT_EQ(coin->ToTexture()->ReadPixels().At(1, 0), Marked);
}

TEST_F(DrawAssets, ABrokenPictureCostsOneLine)
{
    std::string huge = Png();
    // Byte 17 belongs to the width in the PNG header, so the picture now claims 8 + 65536 columns.
    huge[17] = 1;
    OpenPack("art", {{"text.png", "no picture"}, {"huge.png", huge}, {"cut.png", Png().substr(0, 40)}});

    EXPECT_FALSE(TakeAsset<Sprite>("art:absent"));
    EXPECT_FALSE(TakeAsset<Sprite>("art:text"));
    EXPECT_FALSE(TakeAsset<Sprite>("art:huge"));
    // The first 40 bytes contain the whole header but not the pixels: the size is known and the
    // content stays empty.
    EXPECT_EQ(TakeAsset<Texture>("art:cut")->ReadPixels().At(5, 1), Rgba{});
    // The absent entry adds no error.
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("art:text"), HasSubstr("art:huge"), HasSubstr("art:cut")));
}

TEST_F(DrawAssets, WritingToASharedMaterialMakesOneCopy)
{
    const auto shared = TakeAsset<Material>("res:popupBlur");
    Ref<Material> held = shared;
    Material& own = Material::Own(held);
    own.SetFloat("_Size", 2);
    // held is no longer shared after the first call, so a second one makes no copy and the
    // reference own stays valid.
    EXPECT_EQ(&Material::Own(held), &own);
    EXPECT_EQ(held->shader, Shader::Blur);
    EXPECT_EQ(held->GetFloat("_Size"), 2);
    EXPECT_EQ(shared->GetFloat("_Size"), 9);
}

TEST_F(DrawAssets, AllBuiltInFontsAndMaterialsCanBeTaken)
{
    const auto pack = Pack::Find(Pack::BuiltIn);
    for (const char* entry : {"fonts.json", "materials.json"}) {
        const JsonDocument file(pack->Read(entry).value());
        for (const auto& [name, source] : file.Root()["materials"].Members())
            EXPECT_TRUE(pack->Take<Material>(name)) << name;
        // Each font is asked for letters, digits, Hangul, Chinese characters and symbols; a
        // warning about any of them fails the check at the end.
        for (const auto& [name, source] : file.Root()["fonts"].Members())
            for (const char32_t character : std::u32string_view(U"Aé7œ한あ龍♥★✓"))
                pack->Take<Font>(name)->FaceFor(character, false);
    }
    EXPECT_THAT(TakeWarnings(), testing::IsEmpty());
}

} // namespace
