/*
 * Compares the language with the last one applied in each Update, and on a change gives the image
 * on its object the sprite of the new language.
 */
#include "framework/text/multilanguege_img_helper.h"

#include "content/assets/asset.h"
#include "engine/draw/atlas.h"
#include "engine/ui/graphics/image.h"

COMPONENT(MultilanguegeImgHelper)

void MultilanguegeImgHelper::Update()
{
    if (currentLanguege == BMString::CurrentLanguage())
        return;
    Log::Info("MultilanguegeImgHelper");
    Log::Info("{}", currentLanguege);
    Log::Info("{}", BMString::CurrentLanguage());
    UpdateImage();
}

void MultilanguegeImgHelper::UpdateImage()
{
    // Noted even when there is no image, so that Update does not try again each frame.
    currentLanguege = BMString::CurrentLanguage();
    if (const auto image = Object()->Get<Image>())
        GetSpriteImage(image);
}

void MultilanguegeImgHelper::GetSpriteImage(Link<Image> image) const
{
    const std::string language = EnumName(BMString::CurrentLanguage());
    const std::string sprite = fmt::format("ml_{}", textureIconFileName);
    // The built-in atlas is read directly, and if it is missing the image keeps its sprite.
    if (useType != ResourceUseType::APK)
        BMAsset::LoadSprite("spritepacker/multilanguege", language, sprite, image);
    else if (const auto atlas = TakeAsset<Atlas>(fmt::format("{}:sp{}", Pack::BuiltIn, language)))
        image->SetSprite(atlas->Find(sprite));
}
