/*
 * Lists the units of a battle with a bar for damage or healing, one side at a time.
 * DamageMeterUI::Start copies one row per deal entry under the object of its side, and Init tells
 * each row the highest attack and heal of that side. Four toggles then choose a side and a
 * measure, and make that side's rows restart their bars through ShowValue. A row needs Init before
 * ShowValue, which reads the stored entry.
 */
#include "base/enums/modes/contents_type.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/damage_meter.h"
#include "data/rules/battles/deal_meta.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "engine/ui/tweens.h"
#include "framework/extensions/numbers.h"
#include "widgets/heroes/dungeon_search_unit_canvas.h"

namespace {

using Deals = std::vector<Ref<DealMeta>>;

// In a raid of several players only the own team counts as allies.
Deals DealsOfSide(bool allies)
{
    // The raid record is dereferenced only when the world raid is the selected content, which the
    // order of the two tests ensures.
    const auto& raid = BMUserInfo::State().worldRaidInfo;
    const bool isPartyRaid = BMUserInfo::State().SelectContents == ContentsType::WorldRaid && !raid->IsSinglePlay();
    Deals deals = BMContents::dealmeta().Values();
    // With allies of teams 1, 1 and 2 in a party raid and an own team of 1, two entries remain.
    // Foes are not filtered by team.
    std::erase_if(deals, [&](const Ref<DealMeta>& deal) {
        return (deal->teamType == TeamType::Ally) != allies ||
               (allies && isPartyRaid && ToInt(deal->team) != raid->GetUnitTeam());
    });
    SortBy(deals, [](const auto& deal) { return deal->pos; });
    return deals;
}

} // namespace

// One unit of the damage meter: its figure over a bar.
class DungeonResultPlayerInfo : public Component {
public:
    Link<DungeonSearchUnitCanvas> charPos;
    Link<Label> valueText;
    Link<Image> graphImage;
    Color atkColor, healColor;
    FIELDS_OF(Component, charPos, valueText, graphImage, atkColor, healColor)

    void Init(const Ref<DealMeta>& deal, const Deals& side)
    {
        info = deal;
        // The side includes this unit, so the highest values are never below its own. A full bar
        // therefore marks the best of the side, not of the whole battle.
        for (const auto& other : side) {
            maxAtk = std::max(maxAtk, other->attack);
            maxHeal = std::max(maxHeal, other->heal);
        }
        const bool isFoe = deal->teamType != TeamType::Ally;
        charPos->SetFlipX(isFoe);
        // The figure arrives later, so its tint and entry animation wait for this callback. The
        // waiting animation follows once the entry has ended.
        charPos->InstantiateUnitSDPrefabAsync(deal->unitInfo, [this, isFoe] {
            if (isFoe)
                charPos->Figure()->SetSlotColor("rim", Color::Named("foe"));
            charPos->PlayUnitAnimation(EUnitAnimation::Entry, {.onComplete = [this] { charPos->WaitAni(); }});
        });
    }

    void ShowValue(bool healing)
    {
        const float value = healing ? info->heal : info->attack;
        const float most = healing ? maxHeal : maxAtk;
        valueText->SetText(BromExtentions::ValueToString(std::int64_t(value)));
        graphImage->SetColor(healing ? healColor : atkColor);
        // The bar is emptied and the earlier tween stopped first, so that quick switching does not
        // leave two tweens driving the same bar.
        graphImage->SetFillAmount(0);
        filling.Kill();
        // If the best of the side is 2000, a unit with 500 fills its bar to 0.25. A best of 0
        // leaves the bar empty instead of dividing by zero.
        filling = Tweens::Fill(graphImage, most > 0 ? value / most : 0, 0.5);
    }

private:
    Ref<DealMeta> info;
    float maxAtk = 0, maxHeal = 0; // of its side
    Tween filling;
};
COMPONENT(DungeonResultPlayerInfo)

// What each unit of the last battle has dealt or healed, one side at a time.
class DamageMeterUI : public Component {
public:
    Link<Toggle> toggleAtk, toggleHeal, toggleEnemyAtk, toggleEnemyHeal;
    Link<SceneObject> origin, allyObj, enemyObj;
    FIELDS_OF(Component, toggleAtk, toggleHeal, toggleEnemyAtk, toggleEnemyHeal, origin, allyObj, enemyObj)

protected:
    void Start() override
    {
        AddRows(allyObj, DealsOfSide(true));
        AddRows(enemyObj, DealsOfSide(false));
        // Each handler copies its side and measure, because the loop variables are gone by the
        // time a toggle is used.
        for (const auto& [toggle, side, healing] : {std::tuple(toggleAtk, allyObj, false),
                                                    {toggleHeal, allyObj, true},
                                                    {toggleEnemyAtk, enemyObj, false},
                                                    {toggleEnemyHeal, enemyObj, true}})
            toggle->OnSwitchedOn().Subscribe(this, [this, side, healing] {
                allyObj->Show(side == allyObj);
                enemyObj->Show(side == enemyObj);
                for (const auto& row : side->GetAllBelow<DungeonResultPlayerInfo>())
                    row->ShowValue(healing);
            });
    }

private:
    // A side of many units is drawn smaller.
    void AddRows(Link<SceneObject> side, const Deals& deals)
    {
        for (const auto& deal : deals) {
            const auto row = origin->Copy(side);
            row->Show(true);
            row->Get<DungeonResultPlayerInfo>()->Init(deal, deals);
        }
        // Ten rows of width 100 need 1000, so a side 800 wide is scaled to 0.8. Five rows would
        // give 1.6, which is capped at 1. The lower bound of 1 keeps an empty side from dividing
        // by zero.
        const float needed = origin->transform.Width() * float(deals.size());
        const float scale = std::min(1.0f, side->transform.Width() / std::max(needed, 1.0f));
        side->transform.SetLocalScale({scale, scale, 1});
    }
};
COMPONENT(DamageMeterUI)
