/*
 * Fills the page from content rows found by the card's ID, level and skill grade. Init writes the
 * texts and leaves the stats to ShowStats, which sets the card against `next`; the one-argument
 * Init passes the card as its own `next`, so its stats are compared with themselves. The skill
 * text is that of the present card, even when `next` has a higher grade.
 */
#include "screens/scene_cards/scene_card_page.h"

#include "base/records/items/br_scene_card.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/skills.h"
#include "data/rules/items/items.h"
#include "data/rules/items/scene_cards.h"
#include "framework/element_holders.h"
#include "widgets/cells/scene_card_profile.h"

COMPONENT(SceneCardPage)

namespace {

constexpr std::int32_t AddedValueText = 163;

std::vector<StatEffect> StatsOf(const BRSceneCard& card)
{
    return BMUnit::GetSceneCardStat(card.ID, BMUnit::GetSceneCardLevel(card), card.IsGolden());
}

// A special skill takes precedence over a passive. With neither, the text is empty, and Init hides
// the skill part.
std::string SkillTextOf(const BRSceneCard& card)
{
    if (const auto special = BMUnit::GetSpecialSkill(BMUnit::GetSceneCardSpecialID(card.ID, card.SkillGrade)))
        return BMString::GetString(special->SpecialSkillDesc);
    if (const auto passive = BMUnit::GetPassiveInfo(BMUnit::GetSceneCardPassveID(card.ID, card.SkillGrade)))
        return BMString::GetString(passive->DescID);
    return {};
}

} // namespace

void SceneCardPage::Init(const Ref<BRSceneCard>& card, const BRSceneCard& next)
{
    profile->Init(card, /*bDrawEquipedHero=*/false);
    if (const auto item = BMUnit::ExpectedItemInfo(card->ID)) {
        const std::string condition = BMUnit::GetUseConditionDesc(item->equipConditionType, item->equipConditionValue);
        titleText->SetText(BMString::GetString(item->nameID));
        // A condition type of 0 or less means that the card is open to any hero.
        conditionText->SetText(item->equipConditionType > 0 ? BMString::GetString("sceneCard.onlyFor"_text, condition)
                                                            : BMString::GetString("sceneCard.anyHero"_text));
        storyText->SetText(BMString::GetString(item->desc));
    }
    ShowStats(*card, next);

    const std::string skill = SkillTextOf(*card);
    skillEffectDescText->SetText(skill);
    // Hides the parent, so that whatever surrounds the label goes with it.
    skillEffectDescText->Object()->Parent()->Show(!skill.empty());
}

void SceneCardPage::ShowStats(const BRSceneCard& card, const BRSceneCard& next)
{
    const auto before = StatsOf(card);
    const auto after = StatsOf(next);
    // The template fixes the number of rows: with four rows and two stats, the last two are
    // hidden.
    for (std::size_t i = 0; i < statRows.size(); ++i) {
        const auto row = statRows[i];
        row->Object()->Show(i < after.size());
        if (i >= after.size())
            continue;

        // Matched by type, not by position, as the forecast may have a stat that the card still
        // lacks. A stat going from 120 to 150 shows 120 and an increase of 30; a new one of 50
        // shows "0" and 50.
        const auto old = std::ranges::find(before, after[i].stat_Type, &StatEffect::stat_Type);
        const bool isNew = old == before.end();
        const float increase = after[i].stat_Effect - (isNew ? 0 : old->stat_Effect);
        row->text1->SetText(BMUnit::GetFixStatDef(after[i]).Key);
        row->text2->SetText(isNew ? "0" : BMUnit::GetFixStatDef(*old).Value);
        row->text3->SetText(BMString::GetString(AddedValueText, BMUnit::GetFixStatDef(after[i].stat_Type, increase).Value));
        row->text3->Object()->Show(increase > 0);
    }
}
