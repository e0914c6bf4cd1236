/*
 * Turns a font type and a language into a font and a material from the built-in pack. FaceOf
 * chooses both names as a pair, and GetFont and GetMaterial each load one half, so the two fit
 * together as long as they are asked for with the same type and language. The language matters
 * only for titles, buttons, buff effects and descriptions.
 */
#include "content/texts/fonts.h"

#include "engine/draw/material.h"
#include "engine/draw/text/font.h"
#include "engine/scene/pack.h"

namespace BMString {

namespace {

constexpr std::string_view strFontPath = "Fonts/";

// The names of a font and of its material.
struct Face {
    std::string_view font;
    std::string_view material;
};

// The one font that differs by language, with its outline. Its plain material has the font's own name.
Face OutlinedTextFace(Language language)
{
    // Korean, English and French share the default face.
    switch (language) {
    case Language::Japanese: return {"NotoSansCJKJP", "NotoSansCJKJP_line"};
    case Language::ChineseTraditional: return {"NotoSansCJKtc_Medium", "NotoSansCJKtc_Medium_line"};
    default: return {"NANUMSQUAREEB", "NANUMSQUAREEB_Line"};
    }
}

Face FaceOf(BRFontType type, Language language)
{
    using enum BRFontType;
    const Face text = OutlinedTextFace(language);
    switch (type) {
    case ETitle:
    case EButton:
    case EBuffEffect: return text;
    // The same font as a title but without the outline: in Japanese both names are NotoSansCJKJP.
    case EDescript: return {text.font, text.font};
    case EStyle:
    case EDamage: return {"powerlordsemital", "powerlordsemital_LineShadow"};
    case Number: return {"AGENCYB", "AGENCYB_Line"};
    case EButtonENG: return {"BebasNeue_Regular", "BebasNeue_Regular_EGName"};
    case EButtonENGShadow: return {"BebasNeue_Regular", "BebasNeue_Regular_EGNameShadow"};
    case EButtonENGLine: return {"BebasNeue_Regular", "BebasNeue_Regular_Line"};
    // The empty names make TakeBuiltIn return null.
    default: return {};
    }
}

template<class Asset> Ref<Asset> TakeBuiltIn(std::string_view name)
{
    // The empty name is caught first, since the path would otherwise end at the folder. A name
    // such as AGENCYB becomes the pack's name, a colon and Fonts/AGENCYB.
    return name.empty() ? nullptr : TakeAsset<Asset>(fmt::format("{}:{}{}", Pack::BuiltIn, strFontPath, name));
}

} // namespace

Ref<Font> GetFont(BRFontType fontType, Language language)
{
    return TakeBuiltIn<Font>(FaceOf(fontType, language).font);
}

Ref<Material> GetMaterial(BRFontType fontType, Language language)
{
    return TakeBuiltIn<Material>(FaceOf(fontType, language).material);
}

} // namespace BMString
