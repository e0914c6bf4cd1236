#pragma once

#include "battle/scene/play_base_scene.h"
#include "net/session/request_guard.h"

struct BRResourceInfo;
struct PBDungeonResult;

// A battle against monsters that ends in the result popup, or as one of a repeat series in the next battle. A mode says which
// reply answers its GameEnd, how its battle is started again, and what the result's buttons do.
class DungeonBattleScene : public PlayBaseScene {
public:
    std::int32_t changeManaCount = 2; // a turn's mana; only the hard, hero, event and training tower modes read it
    FIELDS_OF(PlayBaseScene, changeManaCount)

protected:
    using Rewards = std::vector<Ref<BRResourceInfo>>;

    virtual Stream<Rewards> OnEndReply() const;
    // Only modes with repeat play are asked.
    virtual void SendStartAgain() {}
    virtual Stream<std::int32_t> OnStartReply() const;
    // What is shown between the end's reply and the result, and the popups that come on top of it.
    virtual Sequence BeforeResult(Rewards) { co_return; }
    virtual void AfterResult() {}
    // The record has the dungeon, the verdict and the rewards.
    virtual void SetUpResult(PBDungeonResult& result) = 0;
    virtual void ShowResult(const Rewards& rewards);
    // After a refusal, whose message would otherwise lie below the result.
    static Sequence AwaitMessageRead();

    void Prepare() override;

private:
    void Ended(const Rewards& rewards);
    Sequence StartNextOfSeries(Rewards rewards);
    Sequence EndEarly(Rewards rewards);
    Sequence Conclude(Rewards rewards);
    bool IsInSeries() const;

    RequestGuard start;
};
