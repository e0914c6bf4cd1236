/*
 * Offers short builders that the player tests use to set up state without spelling out whole
 * records. Some return a new shared record for the caller to add, while others put a season, an
 * event or a counter straight into the player's state. Running times are set around the current
 * game time, so they hold as long as a test does not move the clock far. Several builders fill
 * records by position and therefore depend on the order of the record's fields.
 */
#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/party_type.h"
#include "base/records/all.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_list.h"
#include "support/world_test.h"

// Small builders for the tests of the player's state.

// A new shared record with these fields: New<BRPairInt2>({1, 2}).
template<class Record> Ref<Record> New(Record record)
{
    return Ref<Record>::Of(std::move(record));
}

// The value comes before the id here, although the record takes them the other way round. Leaving
// the id out gives -1.
inline Ref<BRResourceInfo> Amount(ResourceType type, std::int64_t value, std::int32_t id = -1)
{
    return Ref<BRResourceInfo>::Make(type, id, -1, value);
}

inline Ref<BRUnitInfo> Hero(std::int64_t uid, std::int32_t id, std::int32_t level = 1, std::int32_t grade = 0)
{
    const auto hero = Ref<BRUnitInfo>::Make();
    hero->UID = uid;
    hero->ID = id;
    hero->Level = level;
    hero->Grade = grade;
    return hero;
}

inline Ref<BRPartyInfo> PartySlot(PartyType party, EUnitPosition position, std::int64_t uid, std::int32_t skillOnOff = 0)
{
    return New<BRPartyInfo>({ToInt(party), ToInt(position), uid, skillOnOff});
}

// A season that began an hour ago and ends in one.
inline void StartSeason(SeasonType type, std::int32_t number)
{
    const auto now = BMUserInfo::GetTime();
    BMUserInfo::AddSeasonValue(New<BRSeasonValue>({ToInt(type), number, now.AddHours(-1), now.AddHours(1)}));
}

// Adds to the shared event list, so a second call adds another event and does not replace the
// first.
inline void RunEvent(EEVENT kind, std::string arg1, std::string arg2 = {}, std::string arg3 = {})
{
    const auto now = BMUserInfo::GetTime();
    BMEvent::vecEventInfo().push_back(New<BREventInfo>(
        {.ID = ToInt(kind), .tmStart = now.AddHours(-1), .tmEnd = now.AddHours(2), .Arg1 = arg1, .Arg2 = arg2, .Arg3 = arg3}));
}

// A locked feature is itself a running event, with the feature's number as its first argument.
inline void LockFeature(int number)
{
    RunEvent(EEVENT::EVENT_ID_6008, std::to_string(number));
}

inline void SetCounter(CollectionType type, std::int32_t id, std::int64_t value)
{
    BMUserInfo::AddCollection(New<BRCollectionInfo>({ToInt(type), id, -1, value}));
}

// One field of each record.
template<class Record, class Field> auto FieldOfEach(const std::vector<Ref<Record>>& records, Field field)
{
    // The decay turns the reference that a member pointer yields into a plain value, so the list
    // holds copies in the order of the records. Both member pointers and lambdas work as the
    // field. The records must not be null, as each is dereferenced.
    std::vector<std::decay_t<std::invoke_result_t<Field, Record&>>> values;
    for (const auto& record : records)
        values.push_back(std::invoke(field, *record));
    return values;
}
