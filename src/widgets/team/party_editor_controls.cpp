#include "base/enums/heroes/voice_type.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dungeons.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/element_holders.h"
#include "framework/popup_args/battle.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/freeze_while.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/login.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/team/party_editor.h"

namespace {

constexpr std::int32_t AutoPlayDungeon = 1;
constexpr std::int32_t SavedEquipmentDungeon = 5;
constexpr std::int32_t OpensAfterText = 1020;
constexpr double FilterLullSeconds = 0.1;

} // namespace

void PartyEditor::InitSetting()
{
    BMScene::KeepSelection();
    FreezeWhile(*this, [this] { return IsSending(); });
    InitAutoButtons();
    filterObj->SlideBy(sortFilterBtn);
    if (skillOnOff)
        skillOnOff->OnPress().Subscribe(this, [this] { OpenSkillSwitches(); });
    if (!OffersSavedEquipment())
        return;
    CellParts::Make("SaveEquipBtn", sortFilterBtn->Object()->Parent()).Subscribe(this, [this](Link<SceneObject> holder) {
        InitSaveEquipButtons(holder);
    });
}

void PartyEditor::Destroyed()
{
    BMUserInfo::SaveUserLocalInfo();
}

void PartyEditor::InitAutoButtons()
{
    // A repeat switches it on too, also one that is then refused.
    Watch([] { return BMUserInfo::GetContentsAutoState(BMUserInfo::State().SelectContents); }).Subscribe(this, [this] {
        UpdateAutoBtn();
    });
    // The button that is seen tells the state, so pressing it chooses the other one.
    for (const auto& [button, chooses] : {std::pair(autoOn, false), std::pair(autoOff, true)}) {
        if (!button)
            continue;
        button->OnPress().Subscribe(this, [this, chooses] {
            BMUserInfo::SetContentsLocalDataAuto(BMUserInfo::State().SelectContents, chooses);
            UpdateAutoBtn();
        });
    }
}

bool PartyEditor::AreAutoButtonsOpen()
{
    return BMUserInfo::CheckClearDungeon(AutoPlayDungeon);
}

void PartyEditor::UpdateAutoBtn()
{
    const bool isAuto = BMUserInfo::GetContentsAutoState(BMUserInfo::State().SelectContents);
    ShowPart(autoOn, AreAutoButtonsOpen() && isAuto);
    ShowPart(autoOff, AreAutoButtonsOpen() && !isAuto);
}

void PartyEditor::InitSaveEquipButtons(Link<SceneObject> holder)
{
    const auto pair = holder->Get<Pair2SceneObjectUI>();
    const auto saveEquipOff = pair->obj1->Get<Button>();
    const auto saveEquipOn = pair->obj2->Get<Button>();
    saveEquipOn->OnPress().Subscribe(this, [this] {
        if (BMUserInfo::CheckClearDungeon(SavedEquipmentDungeon))
            saveEquipView.Set(true);
        else
            BMPopupBox::ShowToast(Format(BMString::GetString(OpensAfterText), BMContents::DungeonName(SavedEquipmentDungeon)));
    });
    saveEquipOff->OnPress().Subscribe(this, [this] { saveEquipView.Set(false); });
    saveEquipView.Subscribe(this, [saveEquipOn, saveEquipOff](bool isOn) {
        ShowPart(saveEquipOn, !isOn);
        ShowPart(saveEquipOff, isOn);
    });
}

void PartyEditor::OpenSkillSwitches()
{
    const auto switches = Ref<PBSkillOnOff>::Make();
    switches->partyInfo = Slots();
    BMPopupBox::ShowPopupBox(switches);
}

void PartyEditor::InitHeroList(ContentsType sortContent)
{
    miniProfileScrollView->OnItemSelect().Subscribe(this, [this](Link<UnitProfile> card) { OnClickChangeUnit(card->info->UID); });
    GameServer::OnLogin().Subscribe(this, [this] { RefreshHeroList(); });
    filterObj->OnToggleChange().Debounce(FilterLullSeconds).Subscribe(this, [this] {
        miniProfileScrollView->ScrollToStart();
        RefreshHeroList();
    });
    filterObj->Init(ToInt(sortContent));
}

std::vector<Ref<BRUnitInfo>> PartyEditor::Candidates() const
{
    return BMUserInfo::GetUnitList();
}

void PartyEditor::RefreshHeroList()
{
    UpdatePartyUI();
    auto heroes = BMUnit::GetSortUnitFilter(Candidates(), filterObj->Choices());
    ShowPart(emptyListObj, heroes.empty());
    miniProfileScrollView->SetItemList(std::move(heroes));
}

void PartyEditor::UpdatePartyUI()
{
    std::vector<std::int64_t> uids;
    for (const auto& slot : Slots())
        uids.push_back(slot->UnitUID);
    miniProfileScrollView->SetParty(std::move(uids));
}

void PartyEditor::ShowDetailUnit(const BRUnitInfo& hero)
{
    if (std::exchange(preUseUnitID, hero.ID) == hero.ID)
        return;
    BMSound::Instance()->PlayAudioClipVoiceByUnitID(hero.ID, VoiceType::vJoinTeam, hero.GetSkinIndex());
    if (!imgUnitDetail)
        return;
    imgUnitDetail->SetUnitAnimation(hero.ID, UnitDetailSpineAniType::Wait, /*shadow=*/false, hero.GetSkinIndex());
    imgUnitDetail->Object()->MoveToFirst();
}
