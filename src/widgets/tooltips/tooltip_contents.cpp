/*
 * Fills tooltip panels from resource records, with names, texts and stats looked up in the game's
 * rules and the amount held taken from the player's data. Each Init expects a fresh panel: set
 * tiers and reward cells are added as copies and earlier ones are not removed, so a second call
 * would show them twice.
 */
#include "widgets/tooltips/tooltip_contents.h"

#include "account/firebase_message.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/items.h"
#include "data/rules/items/sets.h"
#include "data/rules/resources.h"
#include "framework/element_holders.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(PopupboxToolTipCommon)
COMPONENT(PopupboxToolTipWeapon)
COMPONENT(PopupboxToolTipResource)

void PopupboxToolTipCommon::Init(const Ref<BRResourceInfo>& arg)
{
    std::string description = BMResource::GetResourceDesc(arg->Type1, arg->Type2, arg->Type3);
    // Where IsReal is false the three type numbers follow the text, so types 1, 2 and 3 end it
    // with "[1, 2, 3]".
    if (!BMFirebaseMessage::IsReal())
        description += Format("[{0}, {1}, {2}]", arg->Type1, arg->Type2, arg->Type3);

    textTitle->SetText(BMResource::GetResourceName(arg));
    textDesc->SetText(description);
    resourceIcon->Init(arg);
    remainCount->SetText(BMUserInfo::GetResourceValue(arg->GetType3Key()));
    // These are owned one by one: no amount of them is kept.
    const auto kind = static_cast<ResourceType>(arg->Type1);
    remainCount->Object()->Show(kind != ResourceType::Unit && kind != ResourceType::Artifact && kind != ResourceType::Commander);
}

void PopupboxToolTipWeapon::Init(const Ref<BRResourceInfo>& arg, const Ref<BRUnitInfo>& unit)
{
    textTitle->SetText(BMResource::GetResourceName(arg));
    typeText->SetText(BMUnit::GetItemEquipTypeText(arg->Type2));
    resourceIcon->Init(arg);

    const auto stats = BMUnit::GetFixStatDef(*arg);
    // The first stat counts as the main one. An item without stats gets a default StatText, so
    // both labels are still written.
    const StatText mainStat = stats.empty() ? StatText{} : stats.front();
    optionText->text1->SetText(mainStat.Key);
    optionText->text2->SetText(mainStat.Value);

    const auto set = BMUnit::GetSetOption(*arg, unit);
    // The set's name is hidden for an item without a set, and the return below then leaves the
    // panel without tier lines.
    setNameText->Object()->Show(set.has_value());
    if (!set)
        return;
    setNameText->SetText(set->name.Key, set->name.Value);
    for (const SetEffectText& tier : set->tiers) {
        const auto line = setOptionText->Object()->Copy(descParent);
        line->Show(true);
        line->Get<Pair2TextUI>()->text1->SetText(tier.name);
        line->Get<Pair2TextUI>()->text2->SetText(tier.value);
    }
}

void PopupboxToolTipResource::Init(const std::vector<Ref<BRResourceInfo>>& arg)
{
    for (const auto& reward : arg)
        rewardOrigin->CopyTo(parent, reward);
}
