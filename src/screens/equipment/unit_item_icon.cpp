/*
 * Draws one item: its sprite, frame colour, grade marks and, for a stock, the amount. Both
 * overloads go through the one that takes an id, which also hides the amount, so an icon can be
 * filled again without keeping traces of the last item. Further grade marks are copied from the
 * first on demand and then kept for reuse.
 */
#include "screens/equipment/unit_item_icon.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "data/rules/items/items.h"
#include "data/rules/items/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/extensions/numbers.h"

COMPONENT(UnitItemIcon)

namespace {

constexpr float MarkSpacing = 7;

// Channels from 0 to 255 are scaled to 0 to 1.
constexpr Color Rgb(float red, float green, float blue)
{
    return {red / 255, green / 255, blue / 255};
}

// By frame type, from 1.
constexpr Color FrameColors[] = {Rgb(255, 255, 255), Rgb(225, 193, 42), Rgb(116, 198, 20),
                                 Rgb(37, 157, 219),  Rgb(18, 81, 198),  Rgb(157, 0, 239)};

} // namespace

Color UnitItemIcon::GetFrameColor(std::int32_t frameType)
{
    // Types 1 to 6 take entries 0 to 5; 0 or 7 gives a fully transparent colour.
    return frameType >= 1 && frameType <= std::ssize(FrameColors) ? FrameColors[frameType - 1] : Color{0, 0, 0, 0};
}

void UnitItemIcon::SetUnitItemInfo(std::int32_t itemID)
{
    const bool isFilled = itemID != -1;
    ShowPart(itemCount, false);
    ShowPart(ImgUnitItem, isFilled);
    if (isFilled)
        BMUnit::SetItemSprite(itemID, ImgUnitItem);
    if (UnitFrame)
        UnitFrame->SetColor(isFilled ? GetFrameColor(BMUnit::GetItemFrameType(itemID)) : Color{1, 1, 1});
    if (ImgItemGrade)
        ShowMarks(isFilled ? BMUnit::GetItemGrade(itemID) : 0);
}

void UnitItemIcon::SetUnitItemInfo(const BRResourceInfo& stock)
{
    // Must come first, because it hides the amount that is shown next.
    SetUnitItemInfo(stock.Type2);
    ShowPart(itemCount, true);
    if (itemCount)
        itemCount->SetText(BromExtentions::ValueToString(stock.Value1));
}

void UnitItemIcon::ShowMarks(std::int32_t count)
{
    const auto first = ImgItemGrade->Object();
    if (grade.empty())
        grade.push_back(first);
    // Copies are made only while too few exist. For three marks, the second stands 7 and the third
    // 14 along from the first.
    while (CountOf(grade) < count) {
        const auto mark = first->Copy(UnitFrame ? UnitFrame->Object() : first->Parent());
        mark->transform.SetAnchoredPosition(first->transform.AnchoredPosition() +
                                            Vec2{MarkSpacing * static_cast<float>(grade.size()), 0});
        grade.push_back(mark);
    }
    // Marks are hidden, not removed: going from 4 to 2 keeps four in the list with the last two
    // hidden, and 0 hides the first as well.
    for (std::int32_t i = 0; i < CountOf(grade); ++i)
        grade[i]->Show(i < count);
}
