/*
 * Draws one letter, be it a mail or an offer, and keeps its buttons and the offers' marks in line
 * with it.
 */
#include "screens/social/mail/post_detail.h"

#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/graphics/label.h"
#include "widgets/cells/resource_reward_scroll_view.h"

COMPONENT(PostDetail)

void PostDetail::Show(const Letter& letter)
{
    Object()->Show(true);
    postTitleText->SetText(letter.title);
    postDescText->SetText(letter.text);
    // The text may stand outside a scroll area, in which case there is nothing to move.
    if (const auto words = postDescText->Object()->GetAbove<ScrollArea>())
        words->SetVerticalPosition(1); // the next letter begins at its start
    postSenderNameText->SetText(letter.sender);
    postResourceScrollView->SetItemList(letter.rewards);
    // Comparing each button with the letter's own leaves exactly that one visible.
    for (const auto& button : {postAcceptBtn, postDelBtn, btnShowAd, btnAcceptAchievementRewards})
        button->Object()->Show(button == letter.button);
    MarkOffer(letter.button);
    // Published last, when the letter is already on screen. A mail publishes nothing, so the mail
    // list keeps its selection.
    if (letter.button == btnShowAd || letter.button == btnAcceptAchievementRewards)
        offerShown.Publish();
}

void PostDetail::Hide()
{
    Object()->Show(false);
    // No button matches nullptr, so both marks go out.
    MarkOffer(nullptr);
}

void PostDetail::MarkOffer(const Link<Button>& button) const
{
    adChosen->Show(button == btnShowAd);
    achievementChosen->Show(button == btnAcceptAchievementRewards);
}
