#include "engine/core/files.h"
#include "engine/platform/services/analytics.h"
#include "engine/platform/services/push.h"
#include "engine/platform/services/rewarded_ads.h"
#include "engine/platform/services/sign_in.h"
#include "engine/platform/services/stand_in.h"
#include "engine/platform/services/store.h"
#include "support/engine_test.h"

namespace {

using enum ServiceOutcome;
using testing::ElementsAre;

class ServicesTest : public EngineTest {
protected:
    template<class T> static T Answer(const Load<T>& load)
    {
        EXPECT_FALSE(load.IsDone()) << "answered inside the call";
        Frames();
        EXPECT_TRUE(load.IsDone()) << "no answer";
        return load.Value();
    }

    void OpenStore()
    {
        StandIn::For(Service::Store).outcome = Success;
        // Subscribes before the start, because purchases left unconfirmed by an earlier run are
        // delivered again.
        Store::OnDelivery().Subscribe(&lifetime, [this](const Store::Purchase& purchase) { delivered.push_back(purchase); });
        ASSERT_TRUE(Answer(Store::Start({"gems"})).Succeeded());
    }

    std::vector<Store::Purchase> delivered;
};

TEST_F(ServicesTest, EveryDialogEndsAsChosenInTheNextFrame)
{
    OpenStore();
    GameService::Start(false);
    Facebook::Initialize();
    RewardedAds::Start();
    // Success comes last because the user ids and the delivered purchase remain afterwards, and
    // the checks for the other outcomes need them absent.
    for (const ServiceOutcome outcome : {Closed, Refusal, Success}) {
        for (const Service service :
             {Service::GameService, Service::Facebook, Service::SignInWithApple, Service::Store, Service::RewardedAds})
            StandIn::For(service).outcome = outcome;

        EXPECT_EQ(Answer(GameService::SignIn()).outcome, outcome);
        EXPECT_EQ(GameService::UserId() != "0", outcome == Success);
        EXPECT_EQ(Answer(Facebook::LogIn({"email"})).outcome, outcome);
        EXPECT_EQ(!Facebook::UserId().empty(), outcome == Success);
        EXPECT_EQ(!Answer(SignInWithApple::LogIn()).error, outcome == Success);
        EXPECT_EQ(Answer(Store::Buy("gems")).outcome, outcome);
        EXPECT_EQ(!delivered.empty(), outcome == Success);
        // Loading fails only on Refusal; Closed concerns the showing of an ad that has been
        // loaded.
        EXPECT_EQ(Answer(RewardedAds::LoadAd("mail", "unit")).Succeeded(), outcome != Refusal);
        EXPECT_EQ(Answer(RewardedAds::Show("mail")).outcome, outcome);
    }
    EXPECT_EQ(Answer(RewardedAds::Show("mail")).outcome, Refusal);
    EXPECT_EQ(Answer(Store::Buy("unknown")).outcome, Refusal);
}

TEST_F(ServicesTest, CallsBeforeTheStartAreKeptInOrderAndAnsweredEvenWhenItFails)
{
    std::vector<std::string> calls;
    for (const Service service : {Service::Push, Service::Analytics})
        StandIn::For(service).onCall.Subscribe(&lifetime, [&](const std::string& call) { calls.push_back(call); });
    Push::SetTag("evening", "true");
    Push::DeleteTag("evening");
    Analytics::Track({.token = "terms"});
    // Asked before the store has started, so it stays open. When the start is refused, it must
    // still be answered, with a failure, or its caller would wait for good.
    const auto bought = Store::Buy("gems");
    Frames(3);
    EXPECT_TRUE(calls.empty());

    EXPECT_NE(Answer(Push::Start("game")).userId, "");
    Analytics::Start({});
    EXPECT_EQ(Answer(Store::Start({"gems"})).outcome, Refusal);
    EXPECT_THAT(calls, ElementsAre("tag evening = true", "delete tag evening", "event terms"));
    EXPECT_TRUE(bought.IsDone() && !bought.Value().Succeeded());
}

TEST_F(ServicesTest, APurchaseComesAgainUntilItIsConfirmedAndAnAppleUserStaysKnown)
{
    const std::string user = Answer(SignInWithApple::LogIn()).value;
    OpenStore();
    Answer(Store::Buy("gems"));
    Answer(Store::Buy("gems"));
    Store::Confirm(delivered.at(0));
    // Empties the list and keeps the token of the second purchase, the one that was not confirmed.
    // Only this one may come back after the relaunch.
    const std::string unconfirmed = std::exchange(delivered, {}).at(1).token;

    Relaunch();
    OpenStore();
    EXPECT_THAT(delivered, ElementsAre(testing::Field(&Store::Purchase::token, unconfirmed)));
    Store::Confirm(delivered.at(0));
    // With both purchases confirmed, restoring adds nothing, so the list keeps its single entry.
    Answer(Store::Restore());
    EXPECT_EQ(delivered.size(), 1u);
    EXPECT_EQ(Answer(SignInWithApple::GetCredentialState(user)).value, SignInWithApple::CredentialState::Authorized);
    EXPECT_EQ(Answer(SignInWithApple::GetCredentialState("other")).value, SignInWithApple::CredentialState::NotFound);
}

TEST_F(ServicesTest, AnOrderThatCannotBeWrittenDownIsNotSold)
{
    OpenStore();
    // Puts a folder where a file named preferences.json.new would go, so nothing can be written
    // under that name. The purchase must then be refused before anything is delivered.
    Files::Write(Files::DataFolder() + "/preferences.json.new/in the way", "");
    EXPECT_EQ(Answer(Store::Buy("gems")).outcome, Refusal);
    EXPECT_TRUE(delivered.empty());
}

} // namespace
