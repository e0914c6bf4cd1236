/*
 * Draws the grade of the current group, then the name and remaining HP of the party's heroes,
 * place by place. Start runs InitUI as a sequence, which waits a frame before the heroes and
 * another after each one, so the work is spread out. ShowHero fills a single place, using the same
 * index for the name and the bar.
 */
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/share.h"
#include "engine/core/sort.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "screens/dimension_gap/gap_display.h"

// The run at a glance: its grade, and what HP its party has left. It is filled once.
// Template: "scenes/dimensiongap:WorldDimensionGapInfoUI".
class WorldDimensionGapInfoUI : public Component {
public:
    std::vector<Link<BCTMPro>> unitName;
    std::vector<Link<Image>> unitHP;
    Link<GradeText> gradeText;
    FIELDS_OF(Component, unitName, unitHP, gradeText)

protected:
    void Start() override { Run(InitUI()); }

private:
    Sequence InitUI()
    {
        ShowGroupGrade(*gradeText, BMUserInfo::GetCurrentDimensionGapGroupID());
        auto slots = BMUserInfo::GetPartyInfo(ContentsType::DimensionGap);
        co_await NextFrame();

        // Places are filled in the order of SlotIndex, whatever order the party's slots arrive in.
        SortBy(slots, [](const auto& slot) { return slot->SlotIndex; });
        std::size_t place = 0;
        for (const auto& slot : slots) {
            const auto hero = BMUserInfo::GetUnitInfo(slot->UnitUID);
            // A slot without a hero uses up no place: heroes in slots 0 and 2 take places 0 and 1.
            // The shorter list sets the limit, because ShowHero indexes both.
            if (!hero || place >= std::min(unitName.size(), unitHP.size()))
                continue;
            ShowHero(place++, *hero);
            co_await NextFrame();
        }
        // Names beyond the last hero are blanked: with two heroes and four names, places 2 and 3.
        for (; place < unitName.size(); ++place)
            unitName[place]->SetText("");
    }

    void ShowHero(std::size_t place, const BRUnitInfo& hero)
    {
        const auto state = BMUserInfo::GetCurrentDimensionGapUnitState(hero.UID, /*newInfo=*/true);
        unitHP[place]->SetFillAmount(ShareOf(state->HP, state->MaxHP));
        unitName[place]->SetText(BMString::GetString(BMUnit::GetUnitInfo(hero.ID)->EngNameID));
    }
};
COMPONENT(WorldDimensionGapInfoUI)
