#include "widgets/team/position_card.h"

#include "base/records/heroes/br_unit_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/heroes.h"
#include "net/game_server/login.h"
#include "widgets/team/party_editor.h"

namespace {

constexpr double DetachSeconds = 0.3;

} // namespace

std::int64_t PositionCard::UnitUID() const
{
    return unitInfo ? unitInfo->UID : NoHeroUID;
}

void PositionCard::Follow(const Ref<PartyCell>& cell)
{
    ShowPart(LockObj, !cell);
    if (!cell) {
        if (!LockObj)
            Object()->Show(false);
        return;
    }
    cell->Subscribe(this, [this](const Ref<BRPartyInfo>& slot) { Show(*slot); });
    // A new login brings a new record of the same hero, and he may have changed his gear.
    GameServer::OnLogin().AsSignal().Merge(GameServer::OnUnitDetailUpdateObservable().AsSignal()).Subscribe(this, [this, cell] {
        const auto hero = unitInfo ? PartyEditor::HeroOf(*cell->Value()) : nullptr;
        if (!hero)
            return;
        Draw(unitInfo = hero);
        onChangeUnit.Publish(hero);
    });
}

void PositionCard::Show(const BRPartyInfo& slot)
{
    ShowHero(PartyEditor::HeroOf(slot));
}

void PositionCard::ShowHero(Ref<BRUnitInfo> hero)
{
    unitInfo = std::move(hero);
    detaching.Stop();
    if (unitInfo)
        ShowTaken();
    else
        detaching = Run(Detach());
    Draw(unitInfo);
    onChangeUnit.Publish(unitInfo);
}

void PositionCard::ShowTaken()
{
    ShowPart(deSelect, false);
    if (!select)
        return;
    const auto group = select->GetOrAdd<CanvasGroup>();
    Tween::KillAllOn(group.Get());
    group->SetAlpha(1);
    select->Show(true);
}

void PositionCard::ShowEmpty()
{
    ShowPart(select, false);
    ShowPart(deSelect, true);
}

void PositionCard::SkipFarewell()
{
    if (!unitInfo)
        ShowEmpty();
}

Sequence PositionCard::Detach()
{
    if (select)
        Tweens::Fade(select->GetOrAdd<CanvasGroup>(), 0, DetachSeconds).SetEase(Ease::OutCubic);
    co_await Seconds(DetachSeconds);
    ShowEmpty();
    if (select)
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_unitSet");
    if (deSelect)
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_unitDetach");
}
