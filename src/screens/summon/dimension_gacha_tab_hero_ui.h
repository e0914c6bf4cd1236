#pragma once

#include "engine/flow/sequence.h"
#include "net/session/request_guard.h"
#include "screens/summon/dimension_gacha_data_dependency.h"

class BannerInfo;
class BCTMPro;
class Button;
class DimensionGachaChoiceCubeUI;
class DimensionGachaRelayPointUI;
class DimensionGachaResetIconUI;
class GachaNPCUI;
class NPCRequestUI;
class RequestSimpleUI;
class ScrollArea;
class SummonInfoBox;
class TimerUI;
class Toggle;
struct HeroGachaEventInfo;

// The hero tab of the summon screen. A summon runs in one order: request, reply, the keeper's opening, the cards.
// Its list of cubes stands in hero_tab_cubes.cpp, its buttons and requests in hero_tab_requests.cpp.
// Template: "scenes/dimensiongacha:HeroTab".
class DimensionGachaTabHeroUI : public DimensionGachaDataDependency {
public:
    bool isTutorialUI = false;  // then the buttons wait for SetUIBtnEvent, and the cubes aren't offered
    Link<SceneObject> controls; // all that makes way for an opening
    Link<SceneObject> glory;    // the rays behind it all, which do too
    Link<SceneObject> tray;     // the buttons below the cubes and below the large cards
    Link<Button> gachaSummonBtn;
    Link<BCTMPro> gachaSummonButtonText;
    Link<Button> gachaSummonBtnNpc; // skips an opening, and leads back from the requests
    Link<SceneObject> skipHint;
    Link<SceneObject> gachaSelectObject;
    Link<Button> gachaResetBtn, gachaCubeResetBtn, gachaCubeResetBtn10, gachaTimeReduceBtn;
    Link<Button> gachaCubeResetBtn1_10, gachaCubeResetBtn10_10; // below the small cards
    std::vector<Link<DimensionGachaResetIconUI>> resetIcons;
    Link<Button> selectGachaSummon, selectGachaReward;
    Link<Button> ratioBtn;
    Link<SceneObject> baseCubeView;
    Link<SceneObject> gachaSelect, gachaSummon, gachaSummon10;
    Link<NPCRequestUI> RequestUI;   // the keeper's request
    Link<RequestSimpleUI> simpleUI; // its summary
    Link<GachaNPCUI> gachaNPC;
    Link<TimerUI> eventTimer, resetTimer;
    Link<Toggle> btnBaseCube;
    Link<SceneObject> gachaSelectText;
    Link<BCTMPro> baseGachaCountText;
    Link<SceneObject> baseGachaNotice;
    Link<SceneObject> eventGachaCost; // may be none
    std::int32_t baseGachaID = 1;
    std::vector<Link<DimensionGachaRelayPointUI>> relayUIs;
    std::vector<Link<DimensionGachaChoiceCubeUI>> choiceCubeUIs;
    Link<SceneObject> choiceCubeBackground;
    std::vector<Link<SceneObject>> eventMark, saleMark;
    std::vector<Link<SceneObject>> readyMarks, waitingMarks; // by whether the selected cube opens for free now
    Link<SceneObject> cubeScrollRoot;
    Link<BannerInfo> banner;
    Link<SummonInfoBox> summonInfo;
    Link<ScrollArea> scrollrect;
    FIELDS_OF(DimensionGachaDataDependency, isTutorialUI, controls, glory, tray, gachaSummonBtn, gachaSummonButtonText,
              gachaSummonBtnNpc, skipHint, gachaSelectObject, gachaResetBtn, gachaCubeResetBtn, gachaCubeResetBtn10,
              gachaTimeReduceBtn, gachaCubeResetBtn1_10, gachaCubeResetBtn10_10, resetIcons, selectGachaSummon, selectGachaReward,
              ratioBtn, baseCubeView, gachaSelect, gachaSummon, gachaSummon10, RequestUI, simpleUI, gachaNPC, eventTimer,
              resetTimer, btnBaseCube, gachaSelectText, baseGachaCountText, baseGachaNotice, eventGachaCost, baseGachaID,
              relayUIs, choiceCubeUIs, choiceCubeBackground, eventMark, saleMark, readyMarks, waitingMarks, cubeScrollRoot,
              banner, summonInfo, scrollrect)

    // An opening begins; its result is shown.
    Stream<std::int32_t> OnGachaAnimationBegin() const { return _subjectGachaAnimationBegin; }
    Stream<std::int32_t> OnGachaAnimationEnded() const { return _subjectGachaAnimationEnded; }

    // Once.
    void SetUIBtnEvent();
    void WireRequests();
    void HandleBackButton();
    METHODS(HandleBackButton)

protected:
    void Start() override;
    void Shown() override;

private:
    // What the tab keeps for a cube of an event. A part whose template hasn't arrived is none.
    struct EventCube {
        std::int32_t gachaType = 0;
        Link<Toggle> toggle;
        Link<BannerInfo> banner;
        Link<SceneObject> centerCube, centerCubeView, infoBox, infoBoxCheck;

        void Show(bool on) const;
    };

    // The states, and the opening.
    void FollowReplies();
    void ShowNewRecords();
    void ShowState(ESTATE shown);
    void SetActiveZudor(bool active);
    void OpenGacha(std::int32_t specialType);
    void OpenPaidGacha(std::int32_t specialType);
    Sequence LoadWhatIsRevealed();
    void ShowResult();
    void ShowCubeResult();
    void ShowCards();
    void PublishCube();
    void WatchSessionEnd();
    void TellAndClose(std::int32_t stringID);

    // The cubes.
    Sequence InstantiateGachaAsset();
    Sequence AddEventCube(Ref<HeroGachaEventInfo> entry);
    void AddCubeButton(EventCube& cube, const HeroGachaEventInfo& entry, Link<SceneObject> button);
    void SelectNewestCube();
    void ShowSelection(std::int32_t gachaID);
    void ShowOffers();
    void ShowStanding();
    void ShowBaseCubeCount();
    void FollowReadiness();
    void ShowReadiness(bool isReady);
    void DropTakenSelectSummon();
    void UpdateTouchTextUI();
    bool IsBaseCubeSelected() const { return selectGacha.Value() == baseGachaID; }
    bool IsBaseCubeExhausted() const;
    bool IsSelectSummon() const;

    // The requests.
    void GachaSummon();
    void OpenNewSession();
    void Join(std::int32_t gachaID, std::int32_t summonKind, std::int32_t heroID);
    void Buy(std::int32_t summonCount);
    void BuyOrShortenWait(std::int32_t summonCount);
    void ShortenWait();
    void SendTimeOverGacha();
    void SendSelectGacha();
    void AskToTakeSelectGacha();
    void ShowRatioNotice();

    std::int32_t summonedGacha = -1; // of the last request; the selection may move before its reply
    Rewards revealed;                // by the opening that plays; other replies may empty the shared list meanwhile
    std::int32_t baseGachaType = 1;
    std::map<std::int32_t, EventCube> eventGachaObject;
    bool bLoadGachaAsset = false; // the list of cubes stands
    AimedGuard request;
    Subject<std::int32_t> _subjectGachaAnimationBegin, _subjectGachaAnimationEnded;
};
