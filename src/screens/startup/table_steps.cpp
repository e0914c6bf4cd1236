/*
 * Holds the ordered list of loaders that the start-up scene runs one at a time, waiting for each
 * before the next. An entry is a plain function without parameters; loaders that need arguments or
 * several calls are wrapped in local functions to fit. Moving an entry changes which tables are
 * ready when a loader runs.
 */
#include "screens/startup/table_steps.h"

#include "content/assets/asset.h"
#include "content/tables/general_tables.h"
#include "content/texts/bm_string.h"
#include "data/player/user_rank.h"
#include "data/rules/commanders/tables.h"
#include "data/rules/dungeons/content_loader.h"
#include "data/rules/events/seen_events.h"
#include "data/rules/guild/guild_loader.h"
#include "data/rules/heart_heater/heart_heater_loader.h"
#include "data/rules/heroes/tables.h"
#include "data/rules/missions/mission_loader.h"
#include "framework/sound/bm_sound.h"
#include "framework/story/scenarios.h"

namespace {

Sequence LoadStrings()
{
    // No coroutine of its own: it hands on the sequence of the loader, adding only the argument.
    return BMString::LoadStringInfo(true);
}

Sequence LoadEventMarksAndSounds()
{
    BMEvent::LoadData();
    const Link<BMSound> sound = BMSound::Instance();
    sound->LoadMainThema();
    co_await sound->LoadEffectSound(true);
    co_await sound->LoadVoiceSound(true);
    co_await sound->LoadVoiceLanguage(true);
}

constexpr TableStep Steps[] = {
    {LoadStrings},
    {BMResource::LoadResourceInfo},
    {BMUserInfo::LoadUserInfo},
    {BMContents::LoadDungeonInfo},
    {BMUnit::LoadUnitInfo},
    {BMMission::LoadMissionInfo},
    {BMMissionAchievement::LoadMissionInfo},
    {BMCommander::LoadCommanderInfo},
    {BMScenarios::LoadScenarios},
    {BMHeartHeater::LoadScript},
    {BMGuild::LoadGuildInfo, false},
    {BMAsset::LoadPreloadAssetBundleList},
    {LoadEventMarksAndSounds, false},
};

} // namespace

std::span<const TableStep> TableSteps()
{
    // The array has static storage, so the span stays valid for the whole run.
    return Steps;
}
