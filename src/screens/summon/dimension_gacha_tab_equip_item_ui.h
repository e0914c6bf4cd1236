#pragma once

#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Button;
class GachaNPCUI;
class ResourceReward;
class SummonInfoBox;

// The equipment tab of the summon screen: one draw or ten for a price, and a few a day for watching a video.
// Template: "scenes/dimensiongacha:EquipmentTab".
class DimensionGachaTabEquipItemUI : public Component {
public:
    Link<SceneObject> gachaSelectObject;
    Link<GachaNPCUI> gachaNPC;
    Link<Button> summon1Btn, summon10Btn;
    Link<ResourceReward> summon1Cost, summon10Cost;
    std::int32_t fakeGachaID = 4; // the number of its cube
    Link<Button> btnAd;
    Link<BCTMPro> btnAdText, btnAdTextDesc;
    Link<SceneObject> rewardReadyLook; // lies over the video's button once the video has been seen
    Link<SceneObject> touchBlocker;
    Link<SceneObject> banner;
    Link<SummonInfoBox> summonInfo;
    Link<SceneObject> closedNotice; // in place of the offers while no event runs
    FIELDS_OF(Component, gachaSelectObject, gachaNPC, summon1Btn, summon10Btn, summon1Cost, summon10Cost, fakeGachaID, btnAd,
              btnAdText, btnAdTextDesc, rewardReadyLook, touchBlocker, banner, summonInfo, closedNotice)

    // An opening begins; the popup with its result opens.
    Stream<std::int32_t> OnGachaAnimationBegin() const { return _subjectGachaAnimationBegin; }
    Stream<std::int32_t> OnGachaAnimationEnded() const { return _subjectGachaAnimationEnded; }

    // Buys the draws of that group; unless `bImmediately`, after a question.
    void SendGachaPacket(std::int32_t gachaGroupID, bool bImmediately);

protected:
    void Start() override;

private:
    void InitUI();
    // False when none of the groups has that many draws.
    bool Offer(const std::vector<std::int32_t>& groups, std::int32_t draws, Link<Button> button, Link<ResourceReward> price);
    void OfferVideos();
    void UpdateAdButton();
    void ClaimVideoDraw();
    void OpenGacha();
    void ShowResult();

    AimedGuard request;
    std::int32_t drawnGroup = 0; // by the last request
    Subject<std::int32_t> _subjectGachaAnimationBegin, _subjectGachaAnimationEnded;
};
