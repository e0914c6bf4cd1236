/*
 * Shows what an equipment summon gave as a list of closed cubes, with a panel that describes one
 * of them. Start fills the list and has the first cube opened in the first frame; after that the
 * player's presses lead to OpenGacha, which reveals the cubes and starts UpdateItemInfo for each.
 * FirstClosed decides both which cube is next and whether the buttons for opening are still
 * needed. The argument has to be set by InitPopupbox before Start reads it.
 */
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_accessory_info.h"
#include "content/rows/possessions/item_info.h"
#include "content/texts/bm_string.h"
#include "data/rules/items/accessories.h"
#include "data/rules/items/items.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/summon.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "screens/summon/summon_products.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/items/accessory_stat_ui.h"
#include "widgets/items/exclusive_look_item_info_ui.h"
#include "widgets/items/unit_equip_item_info_ui.h"

namespace {

constexpr double OpenPressSeconds = 0.1;
constexpr std::int32_t SentToMailText = 8740;

} // namespace

// One draw: a closed cube, and then what was in it.
class PopupboxAccessoryGachaScrollViewPiece : public Component {
public:
    Link<ResourceReward> resourceReward;
    // The second of each pair is for a special draw.
    Link<Button> unOpendObj, unOpendObj2;
    float cubeAnimatinPlayTime = 0.2f, cubeAnimatinPlayTime2 = 0.2f;
    Link<ParticleSystem> openParticle, openParticle2; // may be none
    Link<SceneObject> selectObj;
    FIELDS_OF(Component, resourceReward, unOpendObj, unOpendObj2, cubeAnimatinPlayTime, cubeAnimatinPlayTime2, openParticle,
              openParticle2, selectObj)

    void Init(const Ref<BRResourceInfo>& drawn)
    {
        resourceReward->Init(drawn);
        resourceReward->Object()->Show(false);
        selectObj->Show(false);
        // Decides which of the two closed cubes stands for this draw. Cube() and the effects go by
        // it from here on.
        bSpecial = SummonProducts::IsSpecialEquipment(*drawn);
        unOpendObj->Object()->Show(!bSpecial);
        unOpendObj2->Object()->Show(bSpecial);
    }

    Sequence OpendWithAni()
    {
        // Set before the wait, not after it. A press during the animation then finds this piece
        // open and goes on to the next instead of opening it twice.
        bOpend = true;
        resourceReward->Object()->Show(true);
        BMSound::Instance()->PlayAudioClipEffectSound(bSpecial ? "sfx_accessory_gacha_open" : "sfx_accessory_gacha_open_spacial");
        if (const auto sparks = bSpecial ? openParticle2 : openParticle)
            sparks->Play();
        co_await Seconds(bSpecial ? cubeAnimatinPlayTime2 : cubeAnimatinPlayTime);
        // The reward has been visible since the start, and the cube is taken away only once its
        // animation has had its time.
        Cube()->Object()->Show(false);
    }

    // Needs Init to have run, since that decides which of the two buttons is meant.
    Stream<> OnTouchCube() const { return Cube()->OnPress(); }
    Stream<> OnTouchReward() const { return resourceReward->Object()->Get<Button>()->OnPress(); }
    bool IsOpend() const { return bOpend; }
    bool IsSpecial() const { return bSpecial; }
    const Ref<BRResourceInfo>& GetResourceInfo() const { return resourceReward->brResourceInfo; }

private:
    Link<Button> Cube() const { return bSpecial ? unOpendObj2 : unOpendObj; }

    bool bOpend = false;
    bool bSpecial = false;
};
COMPONENT(PopupboxAccessoryGachaScrollViewPiece)

class PopupboxAccessoryGachaScrollView : public RowScrollView<PopupboxAccessoryGachaScrollViewPiece, Ref<BRResourceInfo>> {};
COMPONENT(PopupboxAccessoryGachaScrollView)

// The result of an equipment summon. The player opens its cubes one by one or all at once, and may then buy the same again.
class PopupboxAccessoryGachaResult : public PopupBoxBase {
public:
    Link<PopupboxAccessoryGachaScrollView> scrollView;
    Link<UnitEquipItemInfoUI> unitEquipItemUI;
    Link<AccessoryStatUI> accessoryStatUI;
    Link<ExclusiveLookItemInfoUI> ExclusiveLookItemUI;
    Link<Button> openBtn, openAllBtn, closeBtn, closeBtn2;
    // The second of each pair is for a special draw.
    Link<ParticleSystem> accessoryParticleSystem, accessoryParticleSystem2, equipItemParticleSystem, equipItemParticleSystem2;
    float itemInfoViewAnimationDelay = 0;
    Link<Button> summon1Btn, summon10Btn;
    Link<ResourceReward> summon1Cost, summon10Cost;
    FIELDS_OF(PopupBoxBase, scrollView, unitEquipItemUI, accessoryStatUI, ExclusiveLookItemUI, openBtn, openAllBtn, closeBtn,
              closeBtn2, accessoryParticleSystem, accessoryParticleSystem2, equipItemParticleSystem, equipItemParticleSystem2,
              itemInfoViewAnimationDelay, summon1Btn, summon10Btn, summon1Cost, summon10Cost)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBAccessoryGachaResult>(boxArg); }

    void ClosePopup() override
    {
        // A further summon is asked for when the box closes, not at the press. Closing in any
        // other way publishes nothing.
        if (wantsAnother)
            arg->subjectSummon.Publish(arg->gachaGroupID);
    }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        CloseOnPress(closeBtn2);
        for (const auto& again : {summon1Btn, summon10Btn})
            AnswerOnPress(again, [this] { wantsAnother = true; });
        // Lets at most one press through in 0.1 seconds: of presses at 0, 0.05 and 0.12 seconds,
        // the first and the third each open a cube.
        openBtn->EveryPress().ThrottleFirst(OpenPressSeconds).Subscribe(this, [this] { OpenNext(); });
        openAllBtn->OnPress().First().Subscribe(this, [this] {
            // Keeps OpenNext from opening further cubes beside the run that now goes through the
            // whole list.
            bClickAllOpenButton = true;
            Run(OpenGacha(scrollView->item, /*withAni=*/false));
        });

        // The list has to be filled before the loop below, which subscribes to its pieces.
        scrollView->SetItemList(arg->gachaEquipItemList);
        for (const auto& piece : scrollView->item) {
            // A touched cube opens at once, also out of turn. OpenNext later passes over it.
            piece->OnTouchCube().Subscribe(this, [this, piece] { Run(OpenGacha({piece}, /*withAni=*/false)); });
            // Touching an opened reward only describes it again, without effects.
            piece->OnTouchReward().Subscribe(this, [this, piece] { describing = Run(UpdateItemInfo(piece, /*withAni=*/false)); });
        }
        // The first cube opens without a press, which is all that a single draw needs.
        EveryFrame().First().Subscribe(this, [this] { OpenNext(); });
        UpdateButtons();
        // One accessory without a record is enough for the message, which appears before the cubes
        // have been opened.
        if (!std::ranges::all_of(scrollView->item, [this](const Piece& piece) { return IsInTheBag(piece); }))
            BMPopupBox::ShowToast(BMString::GetString(SentToMailText));
    }

private:
    using Piece = Link<PopupboxAccessoryGachaScrollViewPiece>;

    Piece FirstClosed() const
    {
        // Goes by the order of the list, and gives none once each cube is open.
        const auto found = std::ranges::find_if(scrollView->item, [](const Piece& piece) { return !piece->IsOpend(); });
        return found == scrollView->item.end() ? nullptr : *found;
    }

    void OpenNext()
    {
        if (const auto piece = FirstClosed(); piece && !bClickAllOpenButton)
            Run(OpenGacha({piece}, /*withAni=*/true));
    }

    // The pieces are taken by value because the run goes on after the caller has returned.
    Sequence OpenGacha(std::vector<Piece> pieces, bool withAni)
    {
        for (const auto& piece : pieces) {
            // The whole list may be passed in, including cubes that were opened before.
            if (piece->IsOpend())
                continue;
            // The description runs beside the opening and isn't waited for. The opening is, so the
            // cubes go one after another: ten at 0.2 seconds take about 2 seconds.
            describing = Run(UpdateItemInfo(piece, withAni));
            co_await piece->OpendWithAni();
        }
        // Only after the last wait, so the buttons change when this run has finished its cubes.
        UpdateButtons();
    }

    Sequence UpdateItemInfo(Piece piece, bool withAni)
    {
        // Sparks of the piece described before would otherwise play on over the new one.
        for (const auto& sparks :
             {accessoryParticleSystem, accessoryParticleSystem2, equipItemParticleSystem, equipItemParticleSystem2})
            sparks->Stop();
        if (withAni)
            co_await Seconds(itemInfoViewAnimationDelay);

        // The panels are all hidden first, and at most one is shown again. A reward that is
        // neither accessory nor item has none.
        for (const auto& panel : {unitEquipItemUI->Object(), accessoryStatUI->Object(), ExclusiveLookItemUI->Object()})
            panel->Show(false);
        const auto kind = ResourceType(piece->GetResourceInfo()->Type1);
        if (kind == ResourceType::Accessory)
            ShowAccessory(piece, withAni);
        else if (kind == ResourceType::Item)
            ShowItem(piece, withAni);
        for (const auto& each : scrollView->item)
            each->selectObj->Show(each == piece);
    }

    void ShowAccessory(Piece piece, bool withAni)
    {
        auto accessory = AccessoryOf(piece);
        accessoryStatUI->Object()->Show(true);
        if (!accessory) { // its stats are rolled when it leaves the mail
            // The panel needs a record, so one is made with nothing but the ID, and shown without
            // the animation.
            accessory = Ref<BRAccessoryInfo>::Make();
            accessory->ID = piece->GetResourceInfo()->Type2;
            withAni = false;
        }
        if (!withAni)
            return accessoryStatUI->Init(accessory, /*bViewMode=*/false);
        accessoryStatUI->InitWithAnimation(accessory);
        (piece->IsSpecial() ? accessoryParticleSystem2 : accessoryParticleSystem)->Play();
    }

    // Only accessories may find no room.
    bool IsInTheBag(Piece piece) const
    {
        return ResourceType(piece->GetResourceInfo()->Type1) != ResourceType::Accessory || AccessoryOf(piece);
    }

    // Of several draws of one accessory, each has the record in its place. One that went to the mail has none.
    Ref<BRAccessoryInfo> AccessoryOf(Piece piece) const
    {
        const auto& drawn = *piece->GetResourceInfo();
        // Counts the equal draws before this one. With draws 5, 7, 5 the last 5 has one before it,
        // so it skips the first record with ID 5 and takes the second. If there is only one such
        // record, it gets none.
        auto earlier =
            std::count_if(scrollView->item.begin(), std::ranges::find(scrollView->item, piece), [&](const Piece& other) {
                return other->GetResourceInfo()->Type1 == drawn.Type1 && other->GetResourceInfo()->Type2 == drawn.Type2;
            });
        // The count goes down only at records with the same ID, because the second test isn't
        // reached for others. Equal accessories must therefore stand in the same order in both
        // lists.
        for (const auto& accessory : arg->gachaAccessoryList)
            if (accessory->ID == drawn.Type2 && earlier-- == 0)
                return accessory;
        return nullptr;
    }

    void ShowItem(Piece piece, bool withAni)
    {
        const auto& drawn = piece->GetResourceInfo();
        const auto row = BMUnit::GetItemInfo(drawn->Type2);
        // Without a row the kind of item is unknown, and no panel is shown.
        if (!row)
            return;
        if (EItemType(row->itemType) == EItemType::ExclusiveLook) {
            ExclusiveLookItemUI->Object()->Show(true);
            ExclusiveLookItemUI->Init(drawn, /*isActiveSpecialEffect=*/false);
        } else {
            unitEquipItemUI->Object()->Show(true);
            unitEquipItemUI->Init(drawn, EItemType(row->itemType));
        }
        if (withAni)
            (piece->IsSpecial() ? equipItemParticleSystem2 : equipItemParticleSystem)->Play();
    }

    void UpdateButtons()
    {
        // A draw for a video has no group, so it counts as a single one, without a price or an
        // offer to repeat it.
        const bool isBought = arg->gachaGroupID != PBAccessoryGachaResult::ForVideo;
        const std::int32_t draws = isBought ? BMUnit::GetAccessoryGachaCount(arg->gachaGroupID) : 1;
        // A single draw opens by itself and never shows these buttons. With ten, they stay until
        // the last cube is open, and then give way to closeBtn2 and summon10Btn.
        const bool isOpening = draws != 1 && FirstClosed();
        openBtn->Object()->Show(isOpening);
        openAllBtn->Object()->Show(isOpening);
        closeBtn2->Object()->Show(!isOpening);
        summon1Btn->Object()->Show(isBought && draws == 1);
        summon10Btn->Object()->Show(draws == 10 && !isOpening);
        if (isBought)
            (draws == 1 ? summon1Cost : summon10Cost)->Init(BMUnit::GetAccessoryGachaCost(arg->gachaGroupID));
    }

    Ref<PBAccessoryGachaResult> arg;
    RunSlot describing;
    bool bClickAllOpenButton = false;
    bool wantsAnother = false;
};
COMPONENT(PopupboxAccessoryGachaResult)
