#pragma once

#include "engine/core/fields.h"
#include "engine/core/json/json.h"
#include "engine/core/ref.h"

#include <string>
#include <vector>

class FontFace;
class Pack;

// A named list of faces from "fonts.json": each character is drawn with the first that has it.
// The theme's own are "res:Fonts/title", "res:Fonts/body" and "res:Fonts/bold".
class Font {
public:
    // A face, and the characters that it leaves to the next ones.
    struct Choice {
        std::string file;
        int index = 0;        // in a collection
        std::string language; // only for this one; empty: for all
        std::string without;  // ASCII only
        FIELDS(file, index, language, without)
        mutable FontFace* face = nullptr;
    };

    static Ref<Font> Read(Pack& pack, std::string_view name);
    // "pack:Fonts/name"
    static Ref<Font> Resolve(Json source);
    // For text that names no font. Never none.
    static Ref<Font> Default();

    // "ko", "ja", "zh" or any other code: chooses among the forms of the characters that these languages share.
    static void SetLanguage(std::string_view code);
    static const std::string& Language();

    // When no face has the character, that is logged once and the first face shows its box. Null when there is no face.
    FontFace* FaceFor(char32_t character, bool bold) const;

private:
    std::string name;
    std::vector<Choice> regular, heavy;
};
