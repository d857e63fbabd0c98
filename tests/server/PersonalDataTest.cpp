/*
 * Follows accounts through sign-in, names, export, deletion, migration and the sign-in bonus.
 * Requests act for the account that logged in last, so the tests log in again whenever they change
 * sides, and helpers such as GetCareer change the side too. Refusals come back as false or as an
 * empty text instead of an exception, so a test can state them as plain expectations. Where an
 * answer alone proves too little, the backend's file is read through OpenStore and the letters
 * through ReadLetter.
 */
#include "backend/AzureFunction.h"
#include "backend/contract/AccountFunctions.h"
#include "backend/contract/FriendsFunctions.h"
#include "club/Person.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "platform/kits/Letters.h"
#include "platform/kits/SocialSignIn.h"
#include "server/PlayerMessages.h"
#include "tests/server/ServerFixture.h"

#include <gmock/gmock.h>

using namespace PlayFabInterfaces;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

class PersonalDataTest : public ServerFixture {
protected:
    // The base class removes only the backend's file. Letters left behind could be taken for those
    // of a later test.
    ~PersonalDataTest() override { std::filesystem::remove_all(Letters::folder); }

    // Leaves inDevice logged in, so that the requests after it act for the new career.
    std::string StartCareer(const std::string& inDevice) {
        std::string id = LogIn(inDevice).playfabID;
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        return id;
    }

    // Returns whether the backend accepts the request.
    template <class Operation, class Request> bool Do(Operation inOperation, const Request& inRequest) {
        // Stays empty until one of the callbacks has run. If neither does, value() throws, so a
        // missing answer isn't taken for a refusal.
        std::optional<bool> isDone;
        (*backend.*inOperation)(
            inRequest, [&] { isDone = true; }, [&](const PlayFabError&) { isDone = false; });
        // The callbacks hold references to isDone and run in here, so this must come before the
        // return.
        MainThread::Run();
        return isDone.value();
    }
    bool Link(LoginProvider inProvider, const std::string& inCredential) {
        return Do(&EmbeddedBackend::LinkAccount, LinkAccountRequest{inProvider, inCredential});
    }
    // The account's id; empty if the login fails
    std::string LogInWith(LoginProvider inProvider, const std::string& inCredential) {
        try {
            // Unlike LogIn, this doesn't ask for an account to be created: a credential that leads
            // nowhere has to fail. A login that succeeds also changes whose requests follow.
            return Ask<LoginResult>(&EmbeddedBackend::Login,
                                    LoginRequest{.provider = inProvider, .credential = inCredential})
                .playfabID;
        } catch (const PlayFabError&) {
            return "";
        }
    }
    std::string SignIn(const std::string& inService, const std::string& inUser) {
        return SocialSignIn::service.makeToken(inService, inUser);
    }

    Json ReadLetter(const std::string& inSubject, const std::string& inAccount) {
        // A letter is a file named after its subject and the account, such as "Your data" and the
        // id. Without one the caller gets a null Json.
        auto letter = Files::Read(Letters::folder + "/" + inSubject + " " + inAccount + ".json");
        return letter ? Json::Parse(AsText(*letter)) : Json();
    }
};

}

TEST_F(PersonalDataTest, ACareerIsFoundByItsSignInAndByNobodyElses) {
    using enum LoginProvider;
    const std::string ann = StartCareer("phone"), token = SignIn("Facebook", "ann");
    EXPECT_EQ(LogInWith(Facebook, token), "") << "not linked yet";
    // Logs in again after the failed attempt, so that the link is made for ann's account.
    LogIn("phone");
    EXPECT_TRUE(Link(Facebook, token));
    EXPECT_TRUE(Link(Facebook, token)) << "twice";
    // The matcher wants exactly these two, so the repeated link may not have added a second
    // Facebook entry.
    EXPECT_THAT(Ask<std::vector<LoginProvider>>(&EmbeddedBackend::GetLinkedAccounts),
                UnorderedElementsAre(CustomID, Facebook));
    EXPECT_FALSE(Link(Facebook, SignIn("Facebook", "bob"))) << "one user of each service";

    const std::string bob = StartCareer("tablet");
    EXPECT_FALSE(Link(Facebook, token)) << "it leads to another career";
    EXPECT_FALSE(Link(CustomID, "phone"));
    // The refused links must leave bob's own way in as it was.
    EXPECT_EQ(LogInWith(CustomID, "tablet"), bob);

    // Each row is a login and the account that it should lead to, with an empty one for a refusal.
    // "anna" begins with "ann", so comparing beginnings isn't enough. The row with another name
    // replaces the last three characters of a valid token. The last row passes a service and a
    // user off as a device's id.
    const struct {
        const char* what;
        LoginProvider provider;
        std::string credential;
        std::string account;
    } cases[] = {{"his token", Facebook, token, ann},
                 {"a new one", Facebook, SignIn("Facebook", "ann"), ann},
                 {"somebody else's", Facebook, SignIn("Facebook", "anna"), ""},
                 {"another service's", Google, token, ""},
                 {"one of another service for this", Facebook, SignIn("Google", "ann"), ""},
                 {"with another name", Facebook, token.substr(0, token.size() - 3) + "bob", ""},
                 {"no token", Facebook, "ann", ""},
                 {"as if he were a device", CustomID, "Facebook:ann", ""}};
    for (const auto& each : cases)
        EXPECT_EQ(LogInWith(each.provider, each.credential), each.account) << each.what;

    // After 61 days the old token neither logs in nor can be renewed, yet a fresh one for the same
    // user still leads to ann. The link thus belongs to the user and not to the token it was made
    // with.
    Clock::Pass(61 * 86400);
    EXPECT_EQ(LogInWith(Facebook, token), "") << "it has run out";
    EXPECT_EQ(SocialSignIn::service.renewToken("Facebook", token), "");
    EXPECT_EQ(LogInWith(Facebook, SignIn("Facebook", "ann")), ann);

    // The login just above was ann's, so these requests are about her account. Once Facebook is
    // unlinked, CustomID is all she has left, and it has to stay.
    EXPECT_TRUE(Do(&EmbeddedBackend::UnlinkAccount, Facebook));
    EXPECT_FALSE(Do(&EmbeddedBackend::UnlinkAccount, CustomID)) << "the last way to the career";
    EXPECT_EQ(LogInWith(CustomID, "phone"), ann);
}

TEST_F(PersonalDataTest, AFriendIsKnownByTheNameThatHeHasElsewhere) {
    RequestFullAvatarURL badge;
    badge.photoURL = R"({"emblemID":3,"kitID":4})";
    // Gives each account it starts the same badge, which the last step needs, and leaves that
    // account logged in.
    auto start = [&](const std::string& device) {
        badge.playfabID = StartCareer(device);
        Call(AzureFunction::RequestFullAvatarURL, badge);
        return badge.playfabID;
    };
    RequestFBNames request;
    // The names come back in the order of these URLs, with an empty one where nobody is found.
    request.photoURL = {"nobody's", badge.photoURL};
    // Asks as the tablet, which has set no badge. This changes the login, so the phone must log in
    // again before it can link.
    auto ask = [&] {
        LogIn("tablet");
        return Call<FBNamesResult>(AzureFunction::RequestFBNames, request).names;
    };
    RequestUserNameUpdate name;
    name.playfabID = start("phone");
    name.firstName = "Ann";
    name.lastName = "Berg";
    StartCareer("tablet");
    EXPECT_THAT(ask(), ElementsAre("", "")) << "not linked";
    LogIn("phone");
    EXPECT_TRUE(Link(LoginProvider::Facebook, SignIn("Facebook", "ann")));
    Call(AzureFunction::RequestUserNameUpdate, name);
    EXPECT_THAT(ask(), ElementsAre("", "Ann Berg"));
    // Emblem 3 with kit 4 now fits two accounts. No name is better than the wrong person's, so
    // ann's is withheld as well.
    start("another phone");
    EXPECT_THAT(ask(), ElementsAre("", "")) << "one of two with the same badge";
}

TEST_F(PersonalDataTest, OnlyHisOwnNameIsFreeForHisManager) {
    const std::string ann = StartCareer("phone");
    RequestUserNameUpdate name;
    name.firstName = "Ann";
    name.lastName = "van der Berg";
    // Reads the name back from the stored career, because a name that isn't accepted raises no
    // error here. GetCareer also keeps the phone logged in for the next call.
    auto update = [&](const std::string& account) {
        name.playfabID = account;
        Call(AzureFunction::RequestUserNameUpdate, name);
        return GetCareer("phone").teamUserData->managerFirstName;
    };
    const std::string before = GetCareer("phone").teamUserData->managerFirstName;
    EXPECT_EQ(update(ann), before) << "any name could be his";
    EXPECT_TRUE(Link(LoginProvider::Facebook, SignIn("Facebook", "ann")));
    EXPECT_EQ(update("SOMEBODY"), before);
    EXPECT_EQ(update(ann), "Ann");
    // The spaces inside the last name are stored as no-break spaces.
    EXPECT_EQ(GetCareer("phone").teamUserData->manager->GetLastName(), "van\u00A0der\u00A0Berg");
}

TEST_F(PersonalDataTest, AUserGetsAllThatIsStoredAboutHim) {
    const std::string ann = StartCareer("phone");
    EXPECT_TRUE(Do(&EmbeddedBackend::AddOrUpdateContactEmail, std::string("ann@example.org")));
    Call(AzureFunction::GDPR_ExportAccount, RequestBase());
    Json letter = ReadLetter("Your data", ann);
    EXPECT_EQ(letter.Find("email")->Text(), "ann@example.org");
    EXPECT_EQ(letter.Find("devices")->Items().size(), 1u);
    // Goes through what the store holds, so a record left out of the letter is noticed. Both sides
    // are compared as parsed Json, which makes differences in spacing harmless.
    for (auto& [name, text] : OpenStore().GetRecords(ann))
        EXPECT_EQ(*letter.Find("records")->Find(name), Json::Parse(text)) << name;
    EXPECT_FALSE(letter.Find("balances")->Members().empty());
}

TEST_F(PersonalDataTest, ADeletionTakesItsTimeAndThenNothingIsLeft) {
    const std::string ann = StartCareer("phone"), bob = StartCareer("tablet");
    // They have met in a cup, and she wants to be friends.
    OpenStore().SetGroupRecord("Cup", "Match", "{\"x\":\"" + ann + "\",\"y\":\"" + bob + "\"}");
    // The restart puts a new backend on the same file, so the phone has to log in again before it
    // can ask.
    Start(EmbeddedBackend::Users::Strangers);
    LogIn("phone");
    EXPECT_TRUE(Ask<bool>(&EmbeddedBackend::AddFriend, bob));

    // Logs in each time, since another device may have been the last one.
    auto ask = [this](AzureFunction function) {
        LogIn("phone");
        Call(function, RequestBase());
    };
    ask(AzureFunction::GDPR_DeleteAccount);
    EXPECT_FALSE(ReadLetter("Your deletion", ann).IsNull());
    // On day 13 the request can still be withdrawn. The 30 days after that show that nothing of it
    // stays behind.
    Clock::Pass(13 * 86400);
    ask(AzureFunction::GDPR_RemoveDeletionRequest);
    Clock::Pass(30 * 86400);
    EXPECT_EQ(LogIn("phone").playfabID, ann) << "he had thought again";

    ask(AzureFunction::GDPR_DeleteAccount);
    // Even ann, who is logged in and has just asked for her deletion, gets nothing from this
    // group.
    EXPECT_EQ(Ask<BackendKit::Texts>(&EmbeddedBackend::GetSharedGroupData,
                                     GetSharedGroupDataRequest{".Deletions", {ann}})
                  .size(),
              0u)
        << "nobody's business";
    // The second request has a time of its own: after 13 days the account is still there, after 15
    // it is gone.
    Clock::Pass(13 * 86400);
    EXPECT_EQ(LogIn("phone").playfabID, ann);
    Clock::Pass(2 * 86400);
    // It has to be bob who logs in here. LogIn creates accounts, so ann's phone would get a new
    // one and blur what is left of the old.
    EXPECT_EQ(LogIn("tablet").playfabID, bob);
    Json left = OpenStore().GetEverything(ann);
    for (const char* part : {"devices", "balances", "records", "damagedRecords", "statistics", "groups"}) {
        const Json& content = *left.Find(part);
        // Some parts are arrays and others are objects, so the kind decides what is counted.
        EXPECT_EQ(content.GetKind() == Json::Kind::Array ? content.Items().size() : content.Members().size(),
                  0u)
            << part;
    }
    EXPECT_TRUE(OpenStore().GetGroupRecords(".FriendRequests").empty());
    Store store = OpenStore();
    std::set<std::string> asked;
    EXPECT_TRUE(PlayerMessages::Take(store, bob, asked).empty()) << "nobody is asked in a made-up name";
    EXPECT_FALSE(OpenStore().GetAccount(ann));
    // The match itself stays for bob's sake. Only her id is taken out of it.
    std::string match = *OpenStore().GetGroupRecord("Cup", "Match");
    EXPECT_EQ(match.find(ann), match.npos);
    EXPECT_NE(match.find(bob), match.npos);
    EXPECT_TRUE(LogIn("phone").newlyCreated);
}

TEST_F(PersonalDataTest, AClubMovesInFromWhereItsOwnerHasPlayedAlone) {
    const std::string alone = StartCareer("phone"), other = StartCareer("tablet");
    const std::string name = GetCareer("phone").teamUserData->name;
    const std::string formerPath = path + ".former";
    // The backend must let go of its file before the file is moved. Start then finds nothing at
    // the old path and begins with an empty store.
    Stop();
    std::filesystem::rename(path, formerPath);
    {
        // The block closes this store before the new backend is given the file. The balance and
        // the group record are marks to look for after the move.
        Store former(formerPath);
        former.Open();
        former.SetBalance(alone, "IN", 777);
        former.SetGroupRecord("SuperCup-1", "Matches", "{\"0\":\"" + alone + "\"}");
    }
    Start();
    backend->SetFormerBackend(formerPath);

    // Returns whether the game should restart, which here also tells an accepted choice from a
    // refused one.
    auto choose = [&](const std::string& source, bool shouldMigrate) {
        RequestProcessMigrationChoice choice;
        choice.playfabIdToCopy = source;
        choice.shouldMigrate = shouldMigrate;
        return Call<MigrationChoiceProcessedResult>(AzureFunction::ProcessMigrationChoice, choice)
            .shouldRestart;
    };
    // The former file doesn't know the laptop, so no club is offered to it, and naming an id that
    // exists there doesn't help.
    LogIn("laptop");
    EXPECT_FALSE(Call<CanMigrateAccountResult>(AzureFunction::CanMigrateAccountAcrossTitles).canMigrate);
    EXPECT_FALSE(choose(alone, true));

    // The phone gets a new id in the new store, while its club is still filed under the former
    // one.
    const std::string here = LogIn("phone").playfabID;
    auto found = Call<CanMigrateAccountResult>(AzureFunction::CanMigrateAccountAcrossTitles);
    EXPECT_TRUE(found.canMigrate);
    EXPECT_EQ(found.sourcePlayfabID, alone);
    EXPECT_FALSE(choose(other, true)) << "somebody else's club";
    EXPECT_TRUE(choose(alone, true));
    EXPECT_FALSE(choose(alone, true)) << "once";
    EXPECT_FALSE(Call<CanMigrateAccountResult>(AzureFunction::CanMigrateAccountAcrossTitles).canMigrate);

    LoginResult login = LogIn("phone");
    EXPECT_EQ(login.playfabID, here);
    EXPECT_EQ(login.virtualCurrency["IN"], 777);
    EXPECT_EQ(GetCareer("phone").teamUserData->name, name);
    // The account keeps its new id, so the former one must have been replaced inside the records
    // too.
    for (auto& [record, text] : login.userData)
        EXPECT_EQ(text.find(alone), text.npos) << record;
    // The group's name is extended by the new id. Two clubs that each bring a SuperCup-1 thus
    // don't write to the same group.
    EXPECT_EQ(OpenStore().GetGroupRecord("SuperCup-1-" + here, "Matches"), "{\"0\":\"" + here + "\"}");

    LogIn("tablet");
    // Declining is a choice as well and asks for a restart. The balance is then 60 + 150 = 210
    // instead of what the former file held.
    EXPECT_TRUE(choose(other, false));
    EXPECT_EQ(LogIn("tablet").virtualCurrency["IN"], 60 + 150) << "for who begins anew";
    // The fixture removes only the file at path, so this one has to go by hand.
    std::filesystem::remove(formerPath);
}

TEST_F(PersonalDataTest, ALinkedCareerIsRewardedOnce) {
    StartCareer("phone");
    // An answer without a financeResult means that there was no bonus. It isn't an error, so
    // nothing is thrown.
    auto claim = [this] {
        auto answer = Call<FacebookSignInBonusResult>(AzureFunction::GetSignInFacebookBonus);
        return answer.financeResult != nullptr;
    };
    EXPECT_FALSE(claim());
    EXPECT_TRUE(Link(LoginProvider::Facebook, SignIn("Facebook", "ann")));
    EXPECT_TRUE(claim());
    EXPECT_FALSE(claim());
    // The balance is 85 after one bonus of 25. A second one would make it 110.
    EXPECT_EQ(LogIn("phone").virtualCurrency["IN"], 60 + 25);
}
