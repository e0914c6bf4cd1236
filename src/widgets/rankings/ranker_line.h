#pragma once

#include "base/records/fwd.h"
#include "data/rules/arenas/arena_kinds.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/heroes/unit_profile.h"

// A player in a ranking, with the cards of his heroes. Every label and the emblem are optional. Template: "common:RankerLine".
class RankerLine : public Component {
public:
    Link<SceneObject> box; // the stripe of every other row
    Link<ResourceIconHelper> profile;
    Link<BCTMPro> pvpRank, pvpScore, power, level, server;
    Link<Label> nickname;
    Link<Image> tier;
    Link<BCTMPro> tierName;
    Link<UnitProfile> card;     // hidden; its copies stand beside it
    std::int32_t mostCards = 4; // further heroes are not shown
    FIELDS_OF(Component, box, profile, pvpRank, pvpScore, power, level, server, nickname, tier, tierName, card, mostCards)

    std::vector<Link<UnitProfile>> units; // in the party's order

    // A line is filled once.
    void ShowRanker(const BRRanker& ranker, ArenaKind arena);
    // The first three ranks are spelled out.
    void ShowRanker(const BRContentsRanker& ranker);

    // Stripe and colours, for a line that stands in a list.
    void ShowAsRow(std::int32_t index, std::int32_t accountID, std::int32_t rank);

protected:
    // The label may be none.
    template<class Value> static void Put(Link<BCTMPro> label, const Value& value)
    {
        if (label)
            label->SetText(value);
    }

private:
    template<class Ranker> void ShowPlayer(const Ranker& ranker, ArenaKind arena);
    void ShowHeroes(const std::vector<Ref<BRUnitInfo>>& heroes);
};
