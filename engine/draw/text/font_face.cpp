/*
 * Opens font files and turns characters into placed glyphs and glyphs into coverage pictures. One
 * Library, made on first use, holds the FreeType state, the folders to search and every face asked
 * for. Each face pairs a HarfBuzz font, which Shape uses for positions free of any size, with a
 * FreeType face, which Rasterise sets to the size of the pen. The glyph numbers from Shape are
 * what Rasterise takes, so both must come from the same file and index.
 */
#include "engine/draw/text/font_face.h"

#include "engine/core/files.h"
#include "engine/core/log.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb.h>

#include <map>
#include <memory>

namespace {

constexpr float ItalicSlant = 0.2f;

// Ligatures would hide characters from the caret and from text that types itself.
constexpr hb_feature_t Features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END}};

// The shipped folder stands first, so its files win over those of the same name in the system.
// FcInitLoadConfig reads only the configuration and doesn't scan the fonts, as the folder names
// are all that is needed.
std::vector<std::filesystem::path> FontFolders()
{
    std::vector<std::filesystem::path> folders{std::filesystem::path(Files::ShippedFolder()) / "fonts"};
    FcConfig* configuration = FcInitLoadConfig();
    FcStrList* list = FcConfigGetFontDirs(configuration);
    while (const FcChar8* folder = FcStrListNext(list))
        folders.emplace_back(reinterpret_cast<const char*>(folder));
    FcStrListDone(list);
    FcConfigDestroy(configuration);
    return folders;
}

struct Library {
    FT_Library freeType = nullptr;
    FT_Stroker stroker = nullptr;
    std::vector<std::filesystem::path> folders = FontFolders();
    // A null entry marks a face that was not found.
    std::map<std::pair<std::string, int>, std::unique_ptr<FontFace>> faces;

    Library()
    {
        FT_Init_FreeType(&freeType);
        FT_Stroker_New(freeType, &stroker);
    }

    ~Library()
    {
        // The faces must go first: their destructors call FT_Done_Face, which needs the library
        // alive. Left to the member's own destruction, they would go after FT_Done_FreeType.
        faces.clear();
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(freeType);
    }
};

Library& TheLibrary()
{
    static Library library;
    return library;
}

std::unique_ptr<FontFace> OpenFile(const std::filesystem::path& path, int index)
{
    FT_Face outlines = nullptr;
    if (FT_New_Face(TheLibrary().freeType, path.c_str(), index, &outlines) != 0)
        return nullptr;
    hb_blob_t* blob = hb_blob_create_from_file(path.c_str());
    hb_face_t* face = hb_face_create(blob, unsigned(index));
    hb_font_t* shaper = hb_font_create(face);
    // The shaper holds its own references to the face and the blob, so only the local ones are
    // dropped here.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    return std::make_unique<FontFace>(shaper, outlines);
}

// FreeType counts in 64ths of a pixel.
FT_Pos ToFixed(float pixels)
{
    return std::lround(pixels * 64);
}

FontFace::Picture ToPicture(const FT_BitmapGlyphRec& glyph)
{
    const FT_Bitmap& bitmap = glyph.bitmap;
    Coverage shape = Coverage::Empty(int(bitmap.width), int(bitmap.rows));
    // Copied row by row, because the rows of the bitmap lie `pitch` bytes apart, which may be more
    // than its width.
    for (int y = 0; y < shape.height; ++y)
        std::copy_n(bitmap.buffer + y * bitmap.pitch, shape.width, shape.data.begin() + y * shape.width);
    return {std::move(shape), glyph.left, glyph.top};
}

} // namespace

FontFace* FontFace::Open(const std::string& file, int index)
{
    Library& library = TheLibrary();
    // The entry is made before the search, so a failed one stays behind as null and later calls
    // neither search nor log again.
    const auto [entry, isNew] = library.faces.try_emplace({file, index});
    if (!isNew)
        return entry->second.get();

    for (const auto& folder : library.folders)
        if ((entry->second = OpenFile(folder / file, index)))
            return entry->second.get();
    Log::Error("fonts.json: face {} of {} is not installed", index, file);
    return nullptr;
}

FontFace::~FontFace()
{
    hb_font_destroy(shaper);
    FT_Done_Face(outlines);
}

bool FontFace::Has(char32_t character) const
{
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(shaper, character, &glyph);
}

std::vector<FontFace::Shaped> FontFace::Shape(std::span<const std::uint32_t> characters) const
{
    const std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> buffer(hb_buffer_create(), hb_buffer_destroy);
    hb_buffer_add_utf32(buffer.get(), characters.data(), int(characters.size()), 0, -1);
    hb_buffer_set_direction(buffer.get(), HB_DIRECTION_LTR);
    // The face is already the one for the language; the device's own must not choose other forms.
    hb_buffer_set_language(buffer.get(), hb_language_from_string("und", -1));
    // Fills in only what is still unset, here the script; the direction and language from above
    // stay.
    hb_buffer_guess_segment_properties(buffer.get());
    hb_shape(shaper, buffer.get(), Features, std::size(Features));

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer.get(), &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer.get(), nullptr);
    // A new HarfBuzz font is scaled to the units of its em, so dividing by them gives shares of
    // the font size: an advance of 500 in an em of 1000 is 0.5.
    const float unit = 1.0f / float(outlines->units_per_EM);
    std::vector<Shaped> shaped(count);
    for (unsigned index = 0; index < count; ++index) {
        const hb_glyph_position_t& place = places[index];
        shaped[index] = {glyphs[index].codepoint, glyphs[index].cluster, float(place.x_advance) * unit,
                         float(place.x_offset) * unit, float(place.y_offset) * unit};
    }
    return shaped;
}

FontFace::Picture FontFace::Rasterise(std::uint32_t glyph, const Pen& pen)
{
    // The size is state of the FreeType face and stays between calls, so it is set only when it
    // changes. At 72 dots per inch a point is a pixel.
    if (std::exchange(sizeSet, pen.size) != pen.size)
        FT_Set_Char_Size(outlines, 0, ToFixed(pen.size), 72, 72);
    // Light hinting fits only heights to the pixels, so the spacing stays as it was shaped.
    if (FT_Load_Glyph(outlines, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0)
        return {};

    // Matrix entries are 16.16 fixed point. Italic moves each point right by 0.2 of its height, so
    // one 10 pixels above the baseline moves by 2.
    constexpr FT_Fixed one = 0x10000;
    const FT_Matrix slant{one, pen.italic ? FT_Fixed(ItalicSlant * one) : 0, 0, one};
    FT_Outline_Transform(&outlines->glyph->outline, &slant);
    FT_Outline_Translate(&outlines->glyph->outline, ToFixed(pen.shift), 0);

    // The stroker and the renderer work on this copy, which must be released on its own.
    FT_Glyph shape = nullptr;
    if (FT_Get_Glyph(outlines->glyph, &shape) != 0)
        return {};
    if (pen.outline > 0) {
        FT_Stroker_Set(TheLibrary().stroker, ToFixed(pen.outline), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Keeps only the outer border, which when filled is the glyph grown by the outline. The
        // last argument releases the glyph that the border replaces.
        FT_Glyph_StrokeBorder(&shape, TheLibrary().stroker, false, true);
    }
    Picture picture;
    if (FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) == 0)
        picture = ToPicture(*reinterpret_cast<FT_BitmapGlyph>(shape));
    // Releases the bitmap, or the outline if rendering failed. ToPicture has copied the pixels by
    // then.
    FT_Done_Glyph(shape);
    return picture;
}
