/*
 * Writes text, font and colour to the label on its own object, which is looked up at each use.
 * SetStringID and SetRefresh read the text by stringID; ShowText and SetText write over it but
 * leave stringID as it is, so a later SetRefresh brings the plain text back.
 */
#include "framework/text/bctm_pro.h"

#include "content/texts/bm_string.h"
#include "content/texts/fonts.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"

COMPONENT(BCTMPro)

[[maybe_unused]] static const auto installed = Template::textKey = {"BCTMPro", "stringID"};

Link<Label> BCTMPro::text() const
{
    return Object() ? Object()->Get<Label>() : nullptr;
}

void BCTMPro::Created()
{
    // Text that code has set before the creation stays; the font is applied in either case.
    if (stringID != -1 && !isSetText)
        SetRefresh();
    ApplyFont();
}

void BCTMPro::SetStringID(std::int32_t id)
{
    stringID = id;
    SetRefresh();
}

void BCTMPro::SetStringID(std::int32_t id, BRFontType font)
{
    fontType = font;
    ApplyFont();
    SetStringID(id);
}

void BCTMPro::SetStringID(std::int32_t id, Color color)
{
    SetColor(color);
    SetStringID(id);
}

void BCTMPro::ShowText(std::string_view shown)
{
    isSetText = true;
    if (const auto label = text())
        label->SetText(shown);
}

void BCTMPro::ShowFormatted(std::initializer_list<FormatArg> args)
{
    // A text "{0} of {1}" with 3 and 5 shows "3 of 5".
    ShowText(FormatList(BMString::GetString(stringID, strFileType), args));
}

void BCTMPro::SetColor(Color color)
{
    isSetText = true;
    if (const auto label = text())
        label->SetColor(color);
}

void BCTMPro::SetPlusString(std::string_view plusString)
{
    // Calls add up: "A" with "5" and then "2" becomes "A + 5 + 2", until the text is set anew.
    if (const auto label = text(); label && !plusString.empty())
        label->SetText(fmt::format("{} + {}", label->Text(), plusString));
}

void BCTMPro::SetRefresh()
{
    if (const auto label = text())
        label->SetText(BMString::GetString(stringID, strFileType));
}

void BCTMPro::SetFontSize(float size)
{
    if (const auto label = text()) {
        label->SetAutoSize(false);
        label->SetFontSize(size);
    }
}

void BCTMPro::ApplyFont()
{
    const auto label = text();
    const auto font = BMString::GetFont(fontType);
    // Without a font for the type, the label keeps both its font and its material.
    if (!label || !font)
        return;
    label->SetFont(font);
    label->SetMaterial(BMString::GetMaterial(fontType));
}
