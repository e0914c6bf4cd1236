/*
 * Loads, saves and empties a hero's gear, each after a question. All three go through Ask, which
 * looks the hero up again after the yes and hands him to the action. Loading and emptying collect
 * a list of changes and pass it to SendEquipChange. Saving changes the local sets first, sends
 * them as text, and puts the former sets back if that fails.
 */
#include "framework/actions/saved_equipment.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/equip_sets.h"
#include "data/player/possessions/units.h"
#include "data/player/records/unit_equip_save_data.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/items/items.h"
#include "framework/actions/equipping.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "net/protocol/game/session.h"
#include "net/session/request_guard.h"

namespace {

constexpr std::int32_t SaveQuestionText = 28170;
constexpr std::int32_t LoadQuestionText = 28171;
constexpr std::int32_t EmptyQuestionText = 28172;
constexpr std::int32_t SavedText = 28173;
constexpr std::int32_t TooLargeText = 950001;

// Shared by all heroes and slots, so only one save is under way at a time.
Managed<RequestGuard> saving;

// Holds on to the uid instead of the hero, since he may change or vanish while the question is
// open. If he is gone after the yes, the action doesn't run. The title is left as it is if he
// can't be found at the start.
void Ask(std::string question, std::int64_t unitUID, Owner* asker, std::function<void(const BRUnitInfo&)> act)
{
    const auto box = BMPopupBox::ShowQuestion(std::move(question), asker, [unitUID, asker, act] {
        OnceGearIsKnown(asker, [unitUID, act] {
            if (const auto hero = BMUserInfo::GetUnitInfo(unitUID))
                act(*hero);
        });
    });
    if (const auto hero = BMUserInfo::GetUnitInfo(unitUID))
        box->strTitle = BMString::GetString(BMUnit::GetUnitNameStringID(hero->ID));
}

// A piece that is gone, or on another hero, leaves its slot empty.
bool LacksPieces(const UnitEquipSaveData& set, const std::vector<Ref<BRUnitEquipInfo>>& changes)
{
    const auto isFilled = [&](std::int32_t slot) {
        return AnyOf(changes, [slot](const BRUnitEquipInfo& change) { return change.ItemType == slot && change.ItemKey != -1; });
    };
    // A slot can be listed twice, once with -1 to empty it and once with a key to fill it, so -1
    // alone proves nothing. If the set has a piece for slot 2, a lone -1 there means it is
    // missing, but -1 together with key 7 means the slot is filled.
    return AnyOf(changes, [&](const BRUnitEquipInfo& change) {
        return change.ItemKey == -1 && set.GetEquipInfo(static_cast<EItemType>(change.ItemType)) != -1 &&
               !isFilled(change.ItemType);
    });
}

} // namespace

void AskToLoadEquipSet(std::int64_t unitUID, std::int32_t saveIndex, Owner* asker, std::function<void()> done)
{
    const auto owner = BMUserInfo::GetUnitInfo(unitUID);
    // Sets are looked up by the hero's ID as well as the index, so an unknown hero has none and
    // gets the error too.
    const auto set = owner ? BMUserInfo::GetEquipSaveData(saveIndex, owner->ID) : nullptr;
    if (!set)
        return BMPopupBox::ShowClientError(BMError::Error_ChangeSaveEquipSet1);

    Ask(BMString::GetString(LoadQuestionText, saveIndex), unitUID, asker, [set, done](const BRUnitInfo& hero) {
        std::vector<Ref<BRUnitEquipInfo>> changes;
        BMUserInfo::SetUnitSaveEquip(*set, hero, changes, /*skinSave=*/false);
        // Judged before the erase below. Once the change that fills a closed slot is gone, the
        // slot could pass for one whose piece is missing.
        if (LacksPieces(*set, changes))
            BMPopupBox::ShowToast(BMString::GetString("gear.setLacksPieces"_text));
        // A recall closes slots, and the server takes all changes or none.
        std::erase_if(changes, [&](const auto& change) {
            // Changes that empty a slot stay in, whether it is open or not.
            return change->ItemKey != -1 && !BMUnit::CheckItemOpenSlot(static_cast<EItemType>(change->ItemType), hero);
        });
        SendEquipChange(changes);
        done();
    });
}

void AskToSaveEquipSet(std::int64_t unitUID, std::int32_t saveIndex, Owner* asker, std::function<void()> done)
{
    if (saving->IsBusy())
        return;
    Ask(BMString::GetString(SaveQuestionText, saveIndex), unitUID, asker, [saveIndex, done](const BRUnitInfo& hero) {
        // Tested again, since another save may have begun while the question was open.
        if (saving->IsBusy())
            return;
        const auto sets = BMUserInfo::State().saveEquipData;
        // Noted before SetEquipSaveData changes the sets, so that the last callback below can put
        // them back.
        const auto before = sets->saveData;
        const std::string text = BMUserInfo::SetEquipSaveData(saveIndex, hero);
        if (text.empty()) {
            BMPopupBox::ShowMessage(BMString::GetString(TooLargeText));
            return;
        }
        const bool isSent = saving->Send(
            &Owner::Program(), [&] { GameServer::ClientStringDataSaveReq(text); },
            [] { BMPopupBox::ShowToast(BMString::GetString(SavedText)); }, [sets, before] { sets->saveData = before; });
        // Runs as soon as the request is out, while the toast waits for the reply.
        if (isSent)
            done();
    });
}

void AskToEmptyEquipment(std::int64_t unitUID, Owner* asker)
{
    Ask(BMString::GetString(EmptyQuestionText), unitUID, asker, [](const BRUnitInfo& hero) {
        std::vector<Ref<BRUnitEquipInfo>> changes;
        BMUserInfo::SetUnitEmptyEquip(hero, changes, /*skinEmpty=*/false);
        SendEquipChange(changes);
    });
}
