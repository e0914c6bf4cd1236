/*
 * Loads named fonts from "fonts.json" and picks the face that draws a character. Read flattens the
 * listed families into one ordered list for regular and one for heavy text, and FaceFor walks such
 * a list, opening faces as it reaches them. The language is shared by all fonts and looked up on
 * each search, so a change also reaches fonts that are already loaded.
 */
#include "engine/draw/text/font.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/draw/text/font_face.h"
#include "engine/scene/pack.h"

namespace {

constexpr std::string_view DefaultFont = "res:Fonts/body";

struct Typography {
    std::string language = "en";
};
Managed<Typography> typography;

// The faces of the named families, one family after the other.
std::vector<Font::Choice> ReadChoices(Json names, Json families)
{
    std::vector<Font::Choice> choices;
    for (const Json name : names.Items()) {
        const Json family = families[name.AsText()];
        if (!family)
            throw JsonError(fmt::format("there is no family \"{}\"", name.AsText()));
        for (const Json choice : family.Items())
            choices.push_back(FromJson<Font::Choice>(choice));
    }
    return choices;
}

// The test for ASCII comes first, so that the cast to char loses nothing.
bool Serves(const Font::Choice& choice, char32_t character)
{
    const bool isLeftOut = character < 0x80 && choice.without.find(char(character)) != std::string::npos;
    return !isLeftOut && (choice.language.empty() || choice.language == Font::Language());
}

} // namespace

Ref<Font> Font::Read(Pack& pack, std::string_view name)
{
    const auto text = pack.Read("fonts.json");
    if (!text)
        return nullptr;
    const JsonDocument document(*text);
    const Json source = document.Root()["fonts"][name];
    if (!source)
        return nullptr;
    auto font = Ref<Font>::Make();
    font->name = name;
    font->regular = ReadChoices(source["regular"], document.Root()["families"]);
    font->heavy = ReadChoices(source["bold"], document.Root()["families"]);
    return font;
}

Ref<Font> Font::Resolve(Json source)
{
    return ResolveAsset<Font>(source);
}

Ref<Font> Font::Default()
{
    const auto font = TakeAsset<Font>(DefaultFont);
    // An empty font has no choices, so its FaceFor gives null.
    return font ? font : Ref<Font>::Make();
}

void Font::SetLanguage(std::string_view code)
{
    typography->language = code;
}

const std::string& Font::Language()
{
    return typography->language;
}

// The order of the choices is their priority. Bold text searches only the heavy list unless that
// is empty; it does not go on to the regular one.
FontFace* Font::FaceFor(char32_t character, bool bold) const
{
    FontFace* first = nullptr;
    for (const Choice& choice : bold && !heavy.empty() ? heavy : regular) {
        if (!Serves(choice, character))
            continue;
        // Opened on first need and kept in the choice. After a failure this asks again, which is
        // cheap because FontFace::Open remembers failures.
        if (!choice.face)
            choice.face = FontFace::Open(choice.file, choice.index);
        if (choice.face && choice.face->Has(character))
            return choice.face;
        first = first ? first : choice.face;
    }
    Log::WarningOnce(fmt::format("font \"{}\" has no glyph for U+{:04X}", name, std::uint32_t(character)));
    return first;
}
