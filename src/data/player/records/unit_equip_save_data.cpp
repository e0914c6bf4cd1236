/*
 * Turns equipment sets into one flat list of numbers and back. Writing goes from the list through
 * its sets to their entries, all appending to the same vector. Reading walks that layout with a
 * span that TakeSet shortens from the front, so both directions must agree on order and width.
 */
#include "data/player/records/unit_equip_save_data.h"

#include "engine/core/log.h"

namespace {

// These widths must match what the ConvertSerializeData methods append: {1, 0, 7, 1, 3, 500} is
// one set with index 0, hero 7 and one entry, slot 3 with key 500.
constexpr std::size_t NumbersOfSetHead = 3;
constexpr std::size_t NumbersOfEntry = 2;

// Takes one set from the front. Throws when the numbers end before it does.
Ref<UnitEquipSaveData> TakeSet(std::span<const std::int64_t>& numbers)
{
    if (numbers.size() < NumbersOfSetHead)
        throw std::invalid_argument("a set is missing");
    const auto set = Ref<UnitEquipSaveData>::Make(static_cast<std::int32_t>(numbers[0]), static_cast<std::int32_t>(numbers[1]));
    const auto entries = numbers[2];
    numbers = numbers.subspan(NumbersOfSetHead);
    // Dividing the rest avoids a product that a huge count could overflow. With 5 numbers left, 5
    // / 2 = 2 entries fit, so a count of 3 throws.
    if (entries < 0 || std::cmp_greater(entries, numbers.size() / NumbersOfEntry))
        throw std::invalid_argument("a set's count of slots is wrong");
    for (std::int64_t entry = 0; entry < entries; ++entry) {
        set->equipInfo.push_back({static_cast<EItemType>(static_cast<std::int32_t>(numbers[0])), numbers[1]});
        numbers = numbers.subspan(NumbersOfEntry);
    }
    return set;
}

} // namespace

void UnitEquipSaveInfo::ConvertSerializeData(std::vector<std::int64_t>& numbers) const
{
    numbers.insert(numbers.end(), {ToInt(equipType), itemKey});
}

std::int64_t UnitEquipSaveData::GetEquipInfo(EItemType type) const
{
    const auto entry = std::ranges::find(equipInfo, type, &UnitEquipSaveInfo::equipType);
    return entry != equipInfo.end() ? entry->itemKey : -1;
}

void UnitEquipSaveData::ConvertSerializeData(std::vector<std::int64_t>& numbers) const
{
    numbers.insert(numbers.end(), {saveIndex, unitID, std::ssize(equipInfo)});
    for (const auto& entry : equipInfo)
        entry.ConvertSerializeData(numbers);
}

UnitEquipSaveDataList::UnitEquipSaveDataList(std::span<const std::int64_t> numbers)
{
    if (numbers.empty() || numbers.front() < 0)
        throw std::invalid_argument("the count of sets is wrong");
    const auto announced = numbers.front();
    numbers = numbers.subspan(1);
    try {
        // TakeSet throws before push_back runs, so a half-read set is never stored. Numbers after
        // the last announced set are ignored.
        while (std::ssize(saveData) < announced)
            saveData.push_back(TakeSet(numbers));
    } catch (const std::invalid_argument& error) {
        Log::Warning("of {} saved equipment sets, those after the first {} are lost: {}", announced, saveData.size(),
                     error.what());
    }
}

std::vector<std::int64_t> UnitEquipSaveDataList::ConvertSerializeData() const
{
    // The braces make one element that holds the count, not a vector of that many zeros.
    std::vector<std::int64_t> numbers{std::ssize(saveData)};
    for (const auto& set : saveData)
        set->ConvertSerializeData(numbers);
    return numbers;
}
