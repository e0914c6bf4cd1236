/*
 * Lets the player choose a nation and one of its server groups at sign-in. InitPopupbox stores the
 * argument that links the popup to its opener, so it has to run before Start. Choices are saved in
 * the sign-in options and then published through that argument; the opener answers with
 * getServerInfo, which makes the popup draw the groups again. While such an answer is awaited,
 * connectCenter blocks further choices. A nation's choice keeps the popup open, a group's choice
 * closes it.
 */
#include "account/server_groups.h"
#include "account/server_info.h"
#include "base/enums/nation.h"
#include "base/record_lists.h"
#include "base/records/account/br_server_group_info.h"
#include "content/texts/bm_string.h"
#include "framework/popup_args/notices.h"
#include "framework/popup_args/sign_in.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "screens/sign_in/server_rows.h"

namespace {

constexpr std::int32_t ChangeNationText = 34630;
constexpr std::int32_t ChangingNationText = 34631;

// The texts and the voices follow the nation.
void MoveToNation(std::int32_t nationID)
{
    // Text language and nation share one number. Only JP has voices of its own here; any other
    // nation gets KR. The group is reset to -1, as the old one belongs to the nation that was
    // left.
    BMAuth::Change([=](AuthState& options) {
        options.selectNationID = options.selectLanguage = nationID;
        options.selectVoiceLanguage = ToInt(nationID == ToInt(Nation::JP) ? Nation::JP : Nation::KR);
        options.selectServerGroup = -1;
    });
    // The texts are loaded after the options have changed, because the load depends on the
    // language chosen there.
    BMString::LoadStringInfo();
    BMString::LoadBuildStringInfoScript();
}

} // namespace

// The nations and the server groups of the chosen one. The sign-in scene connects to what is chosen.
class PopupBoxSelectServer : public PopupBoxBase {
public:
    Link<Button> closeBtn, nationOpen;
    Link<BCTMPro> serverName; // of the nation
    Link<SceneObject> contryParent, contryRoot, servergroupRoot;
    // The rows that are copied.
    Link<SceneObject> contryOriginal, servergroupOriginal;
    FIELDS_OF(PopupBoxBase, closeBtn, nationOpen, serverName, contryParent, contryRoot, servergroupRoot, contryOriginal,
              servergroupOriginal)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSelectServer>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // The same button opens and closes the list of nations.
        nationOpen->OnPress().Subscribe(this, [this] { contryParent->Show(!contryParent->IsOn()); });
        // The templates stay hidden, and so each copy has to be shown by hand after it is made.
        contryOriginal->Show(false);
        servergroupOriginal->Show(false);
        for (const DownloadServerInfo& nation : BMServerInfo::GetNationServerList())
            AddNation(nation);
        contryParent->Show(false);
        // StartWith runs the update once right away, then again whenever the server list arrives.
        // The nation rows must exist by now, since the update also marks the chosen one.
        arg->getServerInfo.StartWith().Subscribe(this, [this] { UpdateServerGroup(); });
    }

private:
    void AddNation(const DownloadServerInfo& nation)
    {
        const auto row = contryOriginal->Copy(contryRoot);
        // The count is taken before the row is added, so the first row gets index 0, the second 1,
        // and their stripes alternate.
        row->Get<ServerContry>()->SetNation(CountOf(listContry), nation);
        // The nation is captured by value, because the press comes long after the reference has
        // ended.
        row->Get<Button>()->OnPress().Subscribe(this, [this, nation] { SelectNation(nation); });
        row->Show(true);
        listContry.push_back(row->Get<ServerContry>());
        if (nation.nationID == BMAuth::State().selectNationID)
            serverName->SetStringID(nation.nationName);
    }

    void UpdateServerGroup()
    {
        // Fresh groups end the wait, so choices are allowed again.
        connectCenter = false;
        for (const auto& row : listContry)
            row->SetSelect();
        // The list is emptied before its rows are destroyed, so the new rows count from 0 and no
        // link to an old row stays behind.
        for (const auto& row : std::exchange(listServerGroup, {}))
            row->Destroy();

        for (const CenterserverGroupInfo& group : BMAuth::GetSelectServerGroupList()) {
            const auto row = servergroupOriginal->Copy(servergroupRoot);
            row->Show(true);
            row->Get<ServerGroupUIBar>()->SetServerGroup(CountOf(listServerGroup), group);
            row->Get<Button>()->OnPress().Subscribe(this, [this, id = group.serverInfo->GroupID] { SelectServerGourp(id); });
            listServerGroup.push_back(row);
        }
    }

    void SelectNation(const DownloadServerInfo& nation)
    {
        // Ignored while an answer is awaited and for the nation already chosen. Otherwise the
        // change waits for the player's consent, as it swaps the language too.
        if (!connectCenter && nation.nationID != BMAuth::State().selectNationID)
            BMPopupBox::ShowQuestion(BMString::GetString(ChangeNationText), this, [this, nation] { ChangeNation(nation); });
    }

    void ChangeNation(const DownloadServerInfo& nation)
    {
        contryParent->Show(false);
        BMPopupBox::ShowToast(BMString::GetString(ChangingNationText));
        MoveToNation(nation.nationID);

        // Labels already on screen still show the old language until they are told to read their
        // text again.
        for (const auto& label : Object()->GetAllBelow<BCTMPro>())
            label->SetRefresh();
        serverName->SetStringID(nation.nationName);
        UpdateServerGroup();
        // Set after UpdateServerGroup, which clears it, and before the publish, so that a listener
        // that answers at once can release it again.
        connectCenter = true;
        arg->subjectSelectNation.Publish(nation.nationID);
    }

    void SelectServerGourp(std::int32_t groupID)
    {
        // After a change of nation the stored group is -1, so the player can pick whichever group
        // is listed.
        if (connectCenter || groupID == BMAuth::State().selectServerGroup)
            return;
        // Blocks a second press on another row while the popup is closing.
        connectCenter = true;
        BMAuth::Change([&](AuthState& options) { options.selectServerGroup = groupID; });
        arg->subjectSelectServerGroup.Publish(groupID);
        CloseSelf();
    }

    Ref<PBSelectServer> arg;
    std::vector<Link<ServerContry>> listContry;
    std::vector<Link<SceneObject>> listServerGroup;
    bool connectCenter = false; // a choice was made, and its list of groups is awaited
};
COMPONENT(PopupBoxSelectServer)
