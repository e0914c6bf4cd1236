#pragma once

#include "base/enums/br_font_type.h"
#include "content/texts/language.h"
#include "engine/core/ref.h"

class Font;
struct Material;

// The font and the font material of a type. None for the types that leave a label its own.
namespace BMString {

Ref<Font> GetFont(BRFontType fontType, Language language = CurrentLanguage());
Ref<Material> GetMaterial(BRFontType fontType, Language language = CurrentLanguage());

// The three sets that there are. English and French use the Korean one.
inline Ref<Font> GetFontKorean(BRFontType type)
{
    return GetFont(type, Language::Korean);
}
inline Ref<Font> GetFontJapan(BRFontType type)
{
    return GetFont(type, Language::Japanese);
}
inline Ref<Font> GetFontChineseTraditional(BRFontType type)
{
    return GetFont(type, Language::ChineseTraditional);
}
inline Ref<Material> GetMaterialKorean(BRFontType type)
{
    return GetMaterial(type, Language::Korean);
}
inline Ref<Material> GetMaterialJapan(BRFontType type)
{
    return GetMaterial(type, Language::Japanese);
}
inline Ref<Material> GetMaterialChineseTraditional(BRFontType type)
{
    return GetMaterial(type, Language::ChineseTraditional);
}

} // namespace BMString
