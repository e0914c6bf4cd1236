#pragma once

#include "engine/scene/component.h"

class Button;
class Label;
class ResourceRewardScrollView;
struct BRResourceInfo;

// The letter beside the list: a mail, or one of the two offers, with the one button that fits it.
class PostDetail : public Component {
public:
    Link<Label> postTitleText, postDescText, postSenderNameText;
    Link<ResourceRewardScrollView> postResourceScrollView;
    Link<Button> postAcceptBtn, postDelBtn, btnShowAd, btnAcceptAchievementRewards;
    Link<SceneObject> adChosen, achievementChosen; // mark the offer that is open
    FIELDS_OF(Component, postTitleText, postDescText, postSenderNameText, postResourceScrollView, postAcceptBtn, postDelBtn,
              btnShowAd, btnAcceptAchievementRewards, adChosen, achievementChosen)

    struct Letter {
        std::string title, text, sender;
        std::vector<Ref<BRResourceInfo>> rewards;
        Link<Button> button;
    };

    void Show(const Letter& letter);
    void Hide();

    // An offer has taken the place of whatever was shown.
    Subject<> offerShown;

private:
    void MarkOffer(const Link<Button>& button) const;
};
