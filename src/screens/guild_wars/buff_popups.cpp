#include "engine/ui/controls/button.h"
#include "framework/popup_args/guild_wars.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/freeze_while.h"
#include "net/protocol/game/guild_wars.h"
#include "screens/guild_wars/guild_wars_buff_scroll_view.h"

// The guild's master chooses the two buffs with which it goes to war.
class PopupboxGuildWarsBuffSelect : public PopupBoxBase {
public:
    Link<Button> selectBtn;
    Link<BCTMPro> selectBuffText;
    Link<GuildWarsBuffScrollView> scrollView;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, selectBtn, selectBuffText, scrollView, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildWarsBuffSelect>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        selectBtn->OnPress().Subscribe(this, [this] { Decide(); });
        scrollView->OnChangeSelectBuff().Subscribe(this, [this] { ShowCount(); });
        scrollView->ShowBuffs(arg->buffs);
        FreezeWhile(*scrollView, [this] { return PaymentOf(*this).IsBusy(); });
    }

private:
    void ShowCount()
    {
        const auto count = std::ssize(scrollView->GetSelectedBuffList());
        selectBuffText->SetText(count, GuildWarsBuffScrollView::MostSelected);
        selectBtn->SetUsable(count == GuildWarsBuffScrollView::MostSelected);
    }

    void Decide()
    {
        const auto chosen = scrollView->GetSelectedBuffList();
        auto former = arg->buffs;
        std::ranges::sort(former);
        if (chosen == former)
            CloseSelf();
        else
            PaymentOf(*this).Send(this, [&] { GameServer::ChangeGuildWarsBuffReq(chosen); }, [this] { CloseSelf(); });
    }

    Ref<PBGuildWarsBuffSelect> arg;
};
COMPONENT(PopupboxGuildWarsBuffSelect)

class PopupboxGuildWarsBuffInfo : public PopupBoxBase {
public:
    Link<GuildWarsBuffScrollView> scrollView;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, scrollView, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildWarsBuffInfo>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        scrollView->ShowBuffs(arg->buffs);
    }

private:
    Ref<PBGuildWarsBuffInfo> arg;
};
COMPONENT(PopupboxGuildWarsBuffInfo)
