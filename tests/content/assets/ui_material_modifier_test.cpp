/*
 * Checks by drawing how a mask texture hides parts of an image or a text, and how the masked
 * material relates to the one it was made from. Masked builds the graphic and applies the
 * modifier, and Seen turns the drawn result into a short pattern to compare.
 */
#include "content/assets/ui_material_modifier.h"

#include "content/assets/asset_bundle.h"
#include "engine/ui/graphics/graphic.h"
#include "support/drawing_test.h"

namespace {

class UIMaterialModifierTest : public DrawingTest {
protected:
    // A graphic whose mask is opaque in its right half: white above, black below.
    static Link<Graphic> Masked(std::string_view settings, std::string_view graphic = R"("Image": {})")
    {
        Pixels mask = Pixels::Filled(16, 16);
        // Both right quarters are opaque and differ only in colour, which tells masking by alpha
        // from masking by colour.
        for (int y = 0; y < 16; ++y)
            for (int x = 8; x < 16; ++x)
                mask.At(x, y) = y < 8 ? white : black;

        const auto object = Build(fmt::format(R"({{"at": "400x400", {}, "UIMaterialModifier": {}}})", graphic, settings));
        // The texture has to be in place before SetNewShader, which builds the masked material
        // from these settings.
        object->Get<UIMaterialModifier>()->alphaTexture = Sprite::FromTexture(Texture::FromPixels(mask));
        BMAssetBundle::SetNewShader(*object);
        return object->Get<Graphic>();
    }

    // Four places in the upper half of the image, then four in the lower; "#" where it is seen.
    std::string Seen(Link<Graphic> image)
    {
        // Drawn in plain red, so the red channel alone tells whether a place is seen. Screen y
        // grows upwards, hence 300 is read before 100.
        Paint([&] { image->Draw({.rect = {0, 0, 400, 400}, .color = {1, 0, 0, 1}}); });
        std::string seen;
        for (const int y : {300, 100})
            for (const int x : {50, 150, 250, 350})
                seen += At(x, y).r > 128 ? '#' : '.';
        return seen.insert(4, " ");
    }
};

TEST_F(UIMaterialModifierTest, ItsSettingsDecideWhatIsSeen)
{
    // With a tiling of 2, the places at 50, 150, 250 and 350 of 400 read the mask at 0.25, 0.75,
    // 1.25 and 1.75. Clamped, the last two stay on the opaque edge; repeated, 1.25 becomes 0.25
    // and is hidden. In the last case an offset of 0.42 measured on the image would give 0.545 and
    // show the first place too.
    const std::pair<const char*, const char*> cases[] = {
        {"{}", "..## ..##"},
        {R"({"maskingEnabled": false})", "#### ####"},
        {R"({"useAlphaChannel": false})", "..## ...."},
        {R"({"tilingAndOffset": [2, 1, 0, 0]})", ".### .###"},
        {R"({"tilingAndOffset": [2, 1, 0, 0], "clampHorizontal": false})", ".#.# .#.#"},
        {R"({"maskMatrix": [0, 1, 1, 0, 0, 0]})", "#### ...."},
        {R"({"screenSpaceEnabled": true, "tilingAndOffset": [1, 1, 0.42, 0]})", ".### .###"},
    };
    for (const auto& [settings, seen] : cases)
        EXPECT_EQ(Seen(Masked(settings)), seen) << settings;
}

TEST_F(UIMaterialModifierTest, ALongTextIsMaskedAsAWholeAndKeepsItsOutline)
{
    const auto label = Masked(R"({"isTextMaterial": true})", R"("Label": {"fontSize": 16, "wrap": false, "align": "Center",
        "text": "llllllllllllllllllllllllllllllllllllllllllllllllllllllllllllllllllllllllllllllll",
        "material": {"shader": "Text", "_OutlineColor": "#FF0000", "_OutlineWidth": 3}})");
    Paint([&] { label->Draw({.rect = {0, 0, 400, 400}, .color = {0, 0, 1, 1}}); });
    for (int x = 60; x < 340; x += 7) {
        // Samples near the middle are left out, since the mask changes from hidden to seen there.
        if (std::abs(x - 200) < 20)
            continue;
        // A sample may hit a blue letter or its red outline, so the two are added. Masking each
        // letter by itself would leave traces left of 200.
        EXPECT_EQ(At(x, 200).r + At(x, 200).b > 128, x > 200) << x;
    }
}

TEST_F(UIMaterialModifierTest, TheSharedMaterialStaysAsItIsAndComesBack)
{
    const auto shared = Ref<Material>::Of({.name = "glow", .additive = true});
    const auto image = Masked("{}");
    image->SetMaterial(shared);
    // Applying it again must start from the shared material, or the name would gain a second
    // "modified".
    for (int time = 0; time < 2; ++time)
        BMAssetBundle::SetNewShader(*image->Object());
    EXPECT_EQ(image->GetMaterial()->name, "glow modified");
    EXPECT_TRUE(image->GetMaterial()->additive && !shared->mask);

    image->Object()->Get<UIMaterialModifier>()->SetEnabled(false);
    // Compares the reference itself: the very same material returns, not an equal copy.
    EXPECT_EQ(image->GetMaterial(), shared);
}

} // namespace
