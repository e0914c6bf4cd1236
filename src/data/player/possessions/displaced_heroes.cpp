/*
 * Remembers heroes displaced from their party places and carries them over a restart in a JSON
 * file. Loading compares the file with the account and the party slots in the current state, so
 * both must be filled in before it runs.
 */
#include "data/player/possessions/displaced_heroes.h"

#include "base/records/heroes/br_party_info.h"
#include "content/patch/asset_path.h"
#include "content/patch/json_file.h"
#include "data/player/player_state.h"

namespace BMUserInfo {

namespace {

struct SavedDisplacedHero {
    Ref<BRPartyInfo> slot;
    std::int64_t holder = -1; // whom the server has there meanwhile

    FIELDS(slot, holder)
};

struct SavedDisplacedHeroes {
    std::int32_t accountID = -1;
    std::vector<SavedDisplacedHero> heroes;

    FIELDS(accountID, heroes)
};

// Kept apart from PlayerState; InitData empties it when the account is reset.
Managed<OrderedMap<Type3Key, DisplacedHero>> displaced;

std::string FilePath()
{
    return BMAssetPath::downloadTargetBromworks() + "displaced.json";
}

} // namespace

OrderedMap<Type3Key, DisplacedHero>& DisplacedHeroes()
{
    return *displaced;
}

void SaveDisplacedHeroes()
{
    if (displaced->empty())
        return;
    SavedDisplacedHeroes saved{State().AccountID, {}};
    // Skips places without a stored slot and those where the settled hero is the one stored there.
    // An empty settled value differs from any UID, so such a hero is saved.
    for (const auto& [place, hero] : *displaced)
        if (const auto stored = State().UserUnitPartyInfo.Get(place); stored && hero.settled != stored->UnitUID)
            saved.heroes.push_back({hero.slot, stored->UnitUID});
    Files::WriteLater(FilePath(), ToJson(saved));
}

void LoadDisplacedHeroes()
{
    if (!Files::Exists(FilePath()))
        return;
    const auto saved = ReadJsonFile<SavedDisplacedHeroes>(FilePath());
    // A file that cannot be read is moved out of the way, and nothing is restored.
    if (!saved)
        return void(Files::SetAside(FilePath()));
    if (saved->accountID != State().AccountID)
        return;
    for (const auto& hero : saved->heroes) {
        const auto place = hero.slot ? Type3Key::GetKey(*hero.slot) : Type3Key();
        // Restores a hero only while the place is still held as it was at saving: with holder 7
        // saved, a slot that now has 9 is left alone.
        if (const auto stored = State().UserUnitPartyInfo.Get(place); stored && stored->UnitUID == hero.holder)
            displaced->Set(place, {hero.slot, std::nullopt});
    }
}

} // namespace BMUserInfo
