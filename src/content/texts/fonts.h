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

} // namespace BMString
