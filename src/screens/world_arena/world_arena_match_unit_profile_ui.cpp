/*
 * Turns a row of hero cards into one published choice. Init deals and marks the cards and starts
 * the countdown, after which Select may move the selection between free heroes any number of
 * times. The button and the countdown both end in Confirm, which closes the row.
 */
#include "screens/world_arena/world_arena_match_unit_profile_ui.h"

#include "engine/ui/tweens.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/heroes/unit_profile_long.h"
#include "widgets/timers/timer_button.h"

COMPONENT(WorldArenaMatchUnitProfileUI)

namespace {

constexpr float ChosenLift = 12;
constexpr double LiftSeconds = 0.15;

} // namespace

void WorldArenaMatchUnitProfileUI::Start()
{
    for (const auto& card : matchUserProfiles)
        card->OnSelectUnit().Subscribe(this, [this](std::int64_t uid) { Select(uid); });
    timerBtn->OnConfirm().Subscribe(this, [this] { Confirm(); });
    timerBtn->OnTimeOut().Subscribe(this, [this] { TimeOut(); });
}

void WorldArenaMatchUnitProfileUI::Init(Mode newMode, const Heroes& heroes, const HeroUIDs& bans, const HeroUIDs& notBans)
{
    isCall = false;
    mode = newMode;
    banList = bans;
    notBanList = notBans;
    CellParts::Deal(matchUserProfiles, heroes);
    for (const auto& card : matchUserProfiles)
        card->MarkBy(banList, notBanList);
    // The button stays off until Select has taken a hero.
    timerBtn->btn->SetUsable(false);
    timerBtn->Init(timerDuration);
}

bool WorldArenaMatchUnitProfileUI::IsFree(std::int64_t uid) const
{
    // NoHeroUID is never free, so it can stand for "nothing selected yet".
    return uid != NoHeroUID && !IsListed(banList, uid) && !IsListed(notBanList, uid);
}

void WorldArenaMatchUnitProfileUI::Select(std::int64_t uid)
{
    if (isCall || !IsFree(uid))
        return;
    selectedUnitUID = uid;
    timerBtn->btn->SetUsable(true);
    for (const auto& card : matchUserProfiles) {
        // Banned and protected cards are passed over, so that they keep the marks from MarkBy.
        if (!IsFree(card->GetUnitUID()))
            continue;
        const bool isChosen = card->GetUnitUID() == uid;
        mode == Mode::Ban ? card->SetBan(isChosen) : card->SetNotBan(isChosen);
        const auto face = card->unitProfile->Object();
        // A quick change of mind would otherwise leave two moves pulling at the same card.
        Tween::KillAllOn(face.Get());
        Tweens::MoveY(face, isChosen ? ChosenLift : 0, LiftSeconds).SetEase(Ease::OutBack);
    }
}

void WorldArenaMatchUnitProfileUI::TimeOut()
{
    const auto firstFree =
        std::ranges::find_if(matchUserProfiles, [this](const auto& card) { return IsFree(card->GetUnitUID()); });
    // A hero who was selected but not confirmed is kept. Otherwise the first free one in the row
    // is taken, and if there is none, Confirm publishes nothing.
    if (selectedUnitUID == NoHeroUID && firstFree != matchUserProfiles.end())
        selectedUnitUID = (*firstFree)->GetUnitUID();
    Confirm();
}

void WorldArenaMatchUnitProfileUI::Confirm()
{
    // The flag is set only once a hero is selected, and from then on further presses and the
    // countdown have no effect.
    if (selectedUnitUID == NoHeroUID || std::exchange(isCall, true))
        return;
    timerBtn->StopTimer();
    timerBtn->btn->SetUsable(false);
    _subjectSelectUnit.Publish(selectedUnitUID);
}
