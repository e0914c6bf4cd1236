#pragma once

#include "base/enums/br_font_type.h"
#include "base/enums/string_file_type.h"
#include "engine/core/color.h"
#include "engine/core/format.h"
#include "engine/scene/component.h"

class Label;

ENUM(EditorLangauageType, EN = 0, KR = 1, FR = 2, JP = 3, TW = 4)

// Fills the label on its object from a string id, in the font of its type. Without a label it does nothing.
class BCTMPro : public Component {
public:
    std::int32_t stringID = -1; // -1 leaves the label its own text
    BRFontType fontType = BRFontType::ENone;
    StringFileType strFileType = StringFileType::Normal;
    EditorLangauageType strLanType = EditorLangauageType::EN; // for template editors only

    // The label; it is there also before the object is first shown.
    Link<Label> text() const;

    void SetStringID(std::int32_t id);
    void SetStringID(std::int32_t id, BRFontType font);
    void SetStringID(std::int32_t id, Color color);

    // Shows the text of stringID with "{0}", "{1}" ... filled in.
    template<class... A> void SetText(const A&... args) { ShowFormatted({FormatArg(args)...}); }

    // Shows a text as it is, in place of that of stringID.
    void ShowText(std::string_view shown);

    void SetColor(Color color);

    // Appends " + " and the text, unless that is empty.
    void SetPlusString(std::string_view plusString);

    // Reads the text again, after a change of language.
    void SetRefresh();

    // Also turns automatic sizing off.
    void SetFontSize(float size);

protected:
    void Created() override;

private:
    void ShowFormatted(std::initializer_list<FormatArg> args);
    void ApplyFont();

    bool isSetText = false; // code has written the label, so its creation must not
    FIELDS_OF(Component, stringID, fontType, strFileType, strLanType, isSetText)
};
