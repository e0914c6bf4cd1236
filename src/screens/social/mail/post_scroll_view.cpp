/*
 * Fills the mail list's rows and keeps track of the chosen mail. InitItem binds a record to a row
 * through Init and then sets its selection, in that order because SetSelect reads the record Init
 * stores. A press publishes the row through itemClickSubject; the highlight changes when
 * SetSelectItem is called.
 */
#include "screens/social/mail/post_scroll_view.h"

#include "base/colors.h"
#include "base/records/social/br_post_info.h"
#include "content/texts/bm_string.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/server_time.h"
#include "framework/text/bctm_pro.h"

COMPONENT(PostScrollViewItem)
COMPONENT(PostScrollView)

namespace {

constexpr std::int32_t KeptForEverText = 1681;
constexpr std::int32_t HoursLeftText = 4820;
constexpr std::int32_t MinutesLeftText = 4821;
constexpr std::int32_t ExpiredText = 4822;
constexpr std::int32_t ForEver = -1;
constexpr double FewMinutes = 10;

} // namespace

std::string MailText(const std::string& written)
{
    if (written.find("StringID") == std::string::npos)
        return written;
    // Digits from the whole text are joined, so "StringID 1234" gives 1234; if they don't parse,
    // text 0 is looked up.
    std::string digits = written;
    std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
    return BMString::GetString(ParseInt(digits).value_or(0));
}

void PostScrollViewItem::Init(const Ref<BRPostClientInfo>& mail)
{
    ngInfo = mail;
    const DateTime sent = mail->post->RegDate;
    titleText->SetText(MailText(mail->post->Subjects));
    receiveDayText->SetText(sent.Year(), sent.Month(), sent.Day());
    ShowTimeLeft();
}

void PostScrollViewItem::SetSelect(bool isSelected)
{
    selectPostIcon->Show(isSelected);
    deselectPostIcon->Show(!isSelected);
    closePostIcon->Show(ngInfo->state == PostState::State_NotRead);
    openPostIcon->Show(ngInfo->state != PostState::State_NotRead);
}

void PostScrollViewItem::Start()
{
    // The remaining time is worked out at the moment of the call, so an open row has to repeat it.
    Interval(60).Subscribe(this, [this] { ShowTimeLeft(); });
}

void PostScrollViewItem::ShowTimeLeft()
{
    using namespace BromExtentions;
    const BRPostInfo& post = *ngInfo->post;
    // Must come before the sum below, where -1 would put the end an hour before the sending.
    if (post.RemoveHour == ForEver)
        return remainDayText->SetStringID(KeptForEverText);

    // A mail sent 20 hours ago with RemoveHour 72 has 52 hours left, about 2.17 days, and shows 2.
    // With 5.5 hours left it shows 5 hours, with 45 minutes 45 minutes.
    const TimeSpan left = post.RegDate.AddHours(post.RemoveHour) - BMUserInfo::GetTime();
    if (left.TotalDays() >= 1)
        return remainDayText->SetText(Truncate(left.TotalDays()));
    if (left.TotalSeconds() < 1) {
        remainDayText->SetStringID(ExpiredText, gray_br);
        titleText->SetColor(gray_br);
        return receiveDayText->SetColor(gray_br);
    }
    const bool hasHours = left.TotalHours() >= 1;
    remainDayText->SetStringID(hasHours ? HoursLeftText : MinutesLeftText);
    remainDayText->SetText(Truncate(hasHours ? left.TotalHours() : left.TotalMinutes()));
    // Under one minute the number shown is 0, in red; from one up to ten minutes it is yellow.
    if (left.TotalMinutes() < FewMinutes)
        remainDayText->SetColor(left.TotalMinutes() < 1 ? red_br : yellow_br);
}

void PostScrollView::SetSelectItem(Link<PostScrollViewItem> chosen)
{
    selectItem = chosen ? chosen->ngInfo : nullptr;
    for (const auto& row : item)
        row->SetSelect(row == chosen);
}

void PostScrollView::InitFirstItem(Link<SceneObject> row)
{
    // The handler holds the row and not a mail, so it stays right when InitItem gives the row
    // another one.
    row->Get<Button>()->OnPress().Subscribe(row.Get(), [this, row] { itemClickSubject.Publish(row->Get<PostScrollViewItem>()); });
}

void PostScrollView::InitItem(Link<PostScrollViewItem> row, const Ref<BRPostClientInfo>& mail, std::int32_t)
{
    row->Init(mail);
    // Compared by uid, so another record object of the same mail still counts as selected.
    row->SetSelect(selectItem && selectItem->uid == mail->uid);
}
