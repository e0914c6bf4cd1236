#include "screens/awakening/awaken_parts_popup.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "framework/popup_args/awakening.h"
#include "net/protocol/game/awakening.h"
#include "screens/awakening/awaken_parts_look.h"

void AwakenPartsPopup::Offer(const PBAwakenParts& arg, std::int32_t resultTitleID)
{
    unitInfo = arg.unitInfo;
    resultTitle = resultTitleID;
    parts = BMUnit::GetUnitAwakenPartsInfo(unitInfo->ID, arg.awakenPartsID);
    if (!parts)
        throw std::invalid_argument(fmt::format("hero {} has no awakening node {}", unitInfo->ID, arg.awakenPartsID));
}

void AwakenPartsPopup::DrawGain()
{
    DrawHeading();
    DrawStats();

    const auto bonus = BMUnit::GetUnitAwakenBonusReward(parts->unitID, parts->partsInfoID);
    reward->Object()->Show(bool(bonus));
    if (bonus)
        reward->Init(bonus->ToBRResource());

    const auto grade = BMUnit::GetAwakenGradeCondition(parts->unitID, parts->partsInfoID);
    unitGradeObj->Show(grade.has_value());
    if (grade)
        gradeUI->Init(static_cast<EGrade>(*grade));
}

void AwakenPartsPopup::DrawHeading()
{
    skillFacts->Show(IsSkillParts(*parts));
    if (IsSkillParts(*parts))
        return skill->UpdateUI(static_cast<UnitSkillType>(parts->unitSkillType), parts->skillSlotType + 1, parts->skillID,
                               parts->skilllevel);
    SetAwakenPartsIcon(*parts, skill->icon);
    skill->strTitle->SetText(BMString::GetString(parts->title));
    skill->strDesc->SetText(BMString::GetString(parts->desc));
}

void AwakenPartsPopup::DrawStats()
{
    for (const auto& line : std::exchange(statLines, {}))
        line->Destroy();
    for (const UnitStatEffect& bonus : BMUnit::GetAwakenBonusStat(parts->unitID, parts->partsInfoID)) {
        const auto line = statLines.emplace_back(text->Object()->Copy(statDescParent));
        const StatText stat = BMUnit::GetUnitStatDef(bonus.stat_Type, bonus.stat_Effect);
        line->Show(true);
        line->Get<Pair2BCTMUI>()->text1->SetText(stat.Key);
        line->Get<Pair2BCTMUI>()->text2->SetText(stat.Value);
    }
    statDescParent->Show(!statLines.empty());
}

std::int32_t AwakenPartsPopup::FamePoint() const
{
    return parts->FamePoint;
}

AwakenStepPopup::Costs AwakenPartsPopup::GetCosts() const
{
    return BMUnit::GetUnitAwakenPartsOpenCost(parts->unitID, parts->partsInfoID);
}

BMError AwakenPartsPopup::Check() const
{
    return BMUnit::CheckAwakenLean(*unitInfo, parts->partsInfoID);
}

std::string AwakenPartsPopup::Obstacle(BMError error) const
{
    if (error != BMError::Error_CheckAwakenNotConditionClear)
        return AwakenStepPopup::Obstacle(error);
    return BMUnit::GetAwakenObstacle(*unitInfo, parts->partsInfoID);
}

void AwakenPartsPopup::Send() const
{
    GameServer::UnitAwakenReq(unitInfo->UID, parts->partsInfoID);
}

bool AwakenPartsPopup::IsTaken() const
{
    return BMUnit::HasLearnedAwakenParts(*unitInfo, parts->partsInfoID);
}
