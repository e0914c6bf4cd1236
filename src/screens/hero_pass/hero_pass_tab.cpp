#include "screens/hero_pass/hero_pass_tab.h"

#include "base/records/events/br_hero_pass_event.h"
#include "data/player/offers/hero_pass.h"
#include "data/rules/events/hero_pass_events.h"
#include "screens/hero_pass/pass_progress.h"

void HeroPassTab::UpdateText()
{
    heroPointText->SetText(BMUserInfo::GetHeroPass2EventPoint(FirstHeroPass));
}

void HeroPassTab::UpdatePointUI()
{
    if (scrollViewPoint)
        scrollViewPoint->ScrollBehind(BMUserInfo::heroPassInfo()->RecvNormalReward);
}

void HeroPassTab::SetTime(DateTime end)
{
    textTimer->SetTime(end);
}

void HeroPassTab::TimeOff()
{
    textTimer->Object()->Show(false);
}

void HeroPassTab::Start()
{
    UpdateText();
    const auto end = BMEvent::CheckHeroPassEvent(BMUserInfo::heroPassInfo()->Season, FirstHeroPass);
    if (!end)
        return TimeOff();

    SetTime(*end);
    if (scrollViewPoint)
        scrollViewPoint->ShowLevels(FirstHeroPass);
    PassProgress::OnChange().StartWith().Subscribe(this, [this] {
        UpdateText();
        UpdatePointUI();
    });
    SetUp();
}
