/*
 * Gives tests short ways to set up a player and running events, and to turn rule results into
 * values that are easy to compare. The setters write to the shared player state and event list, so
 * they must run before the rule under test; the readers flatten rows into numbers or text.
 */
#pragma once

#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_collection_info.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_event_info.h"
#include "content/rows/resource_rows.h"
#include "data/player/player_state.h"
#include "data/player/player_test.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/server_time.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/events/event_list.h"
#include "engine/core/enum.h"
#include "engine/core/ref.h"
#include "support/world_test.h"

// The sample world, with short ways to change the player and the server's events.
class ContentRulesTest : public WorldTest {
protected:
    static void SetCounter(std::int32_t type, std::int32_t part, std::int64_t value, std::int32_t secondPart = -1)
    {
        BMUserInfo::AddCollection(
            Ref<BRCollectionInfo>::Of({.Type1 = type, .Type2 = part, .Type3 = secondPart, .Value1 = value}));
    }

    static void Clear(const std::vector<std::int32_t>& dungeonIDs)
    {
        // A dungeon counts as cleared once its counter holds 1, so no battle has to be run.
        for (const std::int32_t id : dungeonIDs)
            SetCounter(ToInt(CollectionType::DungeonClearCount), id, 1);
    }

    static void SetRank(std::int32_t rank)
    {
        auto& player = BMUserInfo::State();
        // Entry 0 of RankInfo holds the experience that leads to rank 2, so rank 4 reads entry 2.
        // Rank 1 has no entry before it and starts from 0; lower ranks must not be passed.
        player.Exp = rank == 1 ? 0 : player.RankInfo.at(rank - 2)->EXP;
    }

    static void Own(ResourceType type, std::int32_t id, std::int64_t amount)
    {
        BMUserInfo::AddResource(Ref<BRResourceInfo>::Make(type, id, -1, amount));
    }

    // Adds an event that began an hour ago and ends in an hour.
    static Ref<BREventInfo> StartEvent(std::int32_t kind, const std::array<std::string, 8>& arguments = {})
    {
        const auto& [first, second, third, fourth, fifth, sixth, seventh, eighth] = arguments;
        const auto event = Ref<BREventInfo>::Make();
        // The first event gets UID 1 and the second 2; the numbers stay distinct as long as no
        // event is removed in between.
        event->UID = std::ssize(BMEvent::vecEventInfo()) + 1;
        event->ID = kind;
        // Both ends are set from the player's clock, so the event is running whatever time that
        // clock shows.
        event->tmStart = BMUserInfo::GetTime().AddHours(-1);
        event->tmEnd = BMUserInfo::GetTime().AddHours(1);
        std::tie(event->Arg1, event->Arg2, event->Arg3, event->Arg4) = std::tie(first, second, third, fourth);
        std::tie(event->Arg5, event->Arg6, event->Arg7, event->Arg8) = std::tie(fifth, sixth, seventh, eighth);
        BMEvent::vecEventInfo().push_back(event);
        return event;
    }

    // One column of a list of rows.
    template<class List, class Field> static std::vector<std::int32_t> ColumnOf(const List& rows, Field field)
    {
        std::vector<std::int32_t> values;
        // The cast lets enum and wider integer columns share one result type; values beyond 32
        // bits would not survive it.
        for (const auto& row : rows)
            values.push_back(static_cast<std::int32_t>((*row).*field));
        return values;
    }

    static std::vector<std::int32_t> IDsOf(const Rows<DungeonData>& dungeons)
    {
        return ColumnOf(dungeons, &DungeonData::dungeon_ID);
    }

    // A list of resources as "type/id x amount, ...".
    template<class List> static std::string Describe(const List& resources)
    {
        std::vector<std::string> parts;
        // Type3 is left out, so resources that differ in it alone read the same.
        for (const auto& resource : resources)
            parts.push_back(fmt::format("{}/{} x {}", resource->Type1, resource->Type2, resource->Value1));
        return fmt::to_string(fmt::join(parts, ", "));
    }
};
