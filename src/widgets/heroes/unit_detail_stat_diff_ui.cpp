/*
 * Compares a hero's stats as they are with those he would have if a candidate took one slot. Init
 * builds two stat sources, one from the player's record and one from a copy with the slot swapped,
 * and asks both for the same totals. Each display type that has a definition becomes a row copied
 * from a hidden template. Folding the board is separate: Init replaces the rows without touching
 * isOpen.
 */
#include "widgets/heroes/unit_detail_stat_diff_ui.h"

#include "base/enums/heroes/e_item_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/abilities.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/items/slots.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "framework/element_holders.h"

COMPONENT(UnitDetailStatDiffUI)

namespace {

constexpr Color EvenRowColor{1, 1, 1, 30 / 255.0f};
constexpr float LeastDifference = 0.1f;

struct Comparison {
    std::string value{};
    std::string difference{}; // empty when there is none to speak of
    bool isBetter = false;
};

Comparison CompareDecimals(float before, float after, const std::string& unit)
{
    const float change = after - before;
    // From 12 to 12.5 this gives "12.5" and "+0.5"; from 12 to 12.04 it gives "12" and an empty
    // difference, as the change is below LeastDifference.
    return {FormatNumber(after, "0.#;-0.#") + unit,
            std::abs(change) >= LeastDifference ? FormatNumber(change, "+0.#;-0.#") + unit : "", change > 0};
}

Comparison Compare(ValueForm form, double before, double after)
{
    switch (form) {
    case ValueForm::Whole: {
        // Both sides are truncated before the subtraction, so that the difference agrees with the
        // whole numbers on screen: 100.9 to 102.1 shows 102 and +2.
        const std::int64_t change = std::int64_t(Truncate(after)) - Truncate(before);
        return {std::to_string(Truncate(after)), change != 0 ? FormatNumber(change, "+#;-#") : "", change > 0};
    }
    case ValueForm::OneDecimal: return CompareDecimals(float(before), float(after), "");
    // Percentages are held as fractions. 0.05 to 0.075 is compared as 5 to 7.5, so LeastDifference
    // means a tenth of a percentage point here.
    case ValueForm::WholePercent:
    case ValueForm::OneDecimalPercent: return CompareDecimals(float(before * 100), float(after * 100), BMUnit::PercentSign());
    }
    // A form outside the cases leaves both texts empty, though the row is still made.
    return {};
}

// Puts the candidate among the pieces in place of the one that the slot held, and answers its key.
template<class Piece> std::int64_t Swap(std::vector<Ref<Piece>>& pieces, std::int64_t replacedKey, const Ref<Piece>& candidate)
{
    std::erase_if(pieces, [replacedKey](const Ref<Piece>& piece) { return piece->UID == replacedKey; });
    // An answer of -1 tells WithCandidate to add no entry, which leaves the slot empty.
    if (!candidate)
        return -1;
    pieces.push_back(candidate);
    return candidate->UID;
}

Ref<BRUnitInfo> WithCandidate(const BRUnitInfo& hero, const UnitDetailStatDiffUIArg& arg)
{
    const auto slot = static_cast<EItemType>(arg.itemType);
    // The replaced key must be known before the slot's entries are erased, because Swap needs it
    // to find the old piece. It is read from the hero, and only the lists of the copy are altered.
    const auto replaced = BMUnit::GetWornEntry(hero, slot);
    const std::int64_t replacedKey = replaced ? replaced->ItemKey : -1;
    const auto copy = hero.CopyInfo();
    std::erase_if(copy->vecEquipInfo, [slot](const auto& entry) { return BMUnit::IsEntryOfSlot(*entry, slot); });

    std::int64_t key = -1;
    switch (BMUnit::GetSlotFamily(slot)) {
    // An ordinary item is entered by its Type2 and has no list of pieces to change here; the other
    // families are entered by the UID of the piece.
    case SlotFamily::Item: key = arg.equipItemInfo ? arg.equipItemInfo->Type2 : -1; break;
    case SlotFamily::Artifact: key = Swap(copy->vecArtifactInfo, replacedKey, arg.artifactInfo); break;
    case SlotFamily::SceneCard: key = Swap(copy->vecSceneCardInfo, replacedKey, arg.sceneCardInfo); break;
    case SlotFamily::Accessory:
        // The whole list goes, so the candidate is the only accessory left. Swap then has nothing
        // to erase and just adds the piece and answers its key.
        copy->vecAccessory.clear();
        key = Swap(copy->vecAccessory, replacedKey, arg.accessoryInfo);
        break;
    default: break;
    }
    if (key != -1)
        copy->vecEquipInfo.push_back(Ref<BRUnitEquipInfo>::Of({hero.UID, arg.itemType, key}));
    return copy;
}

} // namespace

void UnitDetailStatDiffUI::Start()
{
    // Matches isOpen, which starts as false.
    statBoard->Show(false);
    openBtn->OnPress().Subscribe(this, [this] { ToggleBoard(); });
}

void UnitDetailStatDiffUI::Init(const UnitDetailStatDiffUIArg& arg)
{
    origin->Object()->Show(false);
    // Emptying statList also restarts the count that stripes the rows. As this comes before the
    // hero is looked up, an unknown UID leaves a board without rows.
    for (const auto& row : std::exchange(statList, {}))
        row->Object()->Destroy();
    const auto hero = BMUserInfo::GetUnitInfo(arg.unitUID);
    if (!hero)
        return;

    const auto before = BRUnitInfoAndItem::CreateUnitInfo(hero);
    const auto after = BRUnitInfoAndItem::CreateUnitInfo(WithCandidate(*hero, arg));
    for (const EUnitAbilityType type : displayTypes) {
        const auto definition = BMUnit::GetUnitStatDefInfo(type);
        // A type without a definition adds nothing to statList, so the stripes stay regular across
        // the gap.
        if (!definition)
            continue;
        const auto comparison =
            Compare(static_cast<ValueForm>(definition->ValueType), BMUnit::GetTotalAbilityPassiveView(type, before),
                    BMUnit::GetTotalAbilityPassiveView(type, after));
        const auto row = origin->Object()->Copy(contents)->Get<Pair3TextUI>();
        row->Object()->Show(true);
        row->text1->SetText(BMString::GetString(definition->StrID));
        row->text2->SetText(comparison.value);
        row->text3->SetText(comparison.difference);
        row->text3->SetColor(comparison.isBetter ? statUpColor : statDownColor);
        // The size is read before the new row is added: the first row sees 0 and the third sees 2,
        // and both get the tint.
        if (statList.size() % 2 == 0)
            row->Object()->Get<Image>()->SetColor(EvenRowColor);
        statList.push_back(row);
    }
}

void UnitDetailStatDiffUI::ToggleBoard()
{
    isOpen = !isOpen;
    // Shown in both directions, since a fade out needs the board visible until it ends.
    statBoard->Show(true);
    canvasGroup->SetAlpha(isOpen ? 0 : 1);
    // isOpen is read when the fade completes and not when it starts, so a fade that ends after
    // another press follows the latest state.
    Tweens::Fade(canvasGroup, isOpen ? 1 : 0, fadeDuration).InRealTime().OnComplete([this] { statBoard->Show(isOpen); });
}
