#pragma once
// An embedded backend with a file of its own, and a game that asks it and waits for the answers:
//
//     LogIn();
//     auto answer = Call<SwapPlayerResult>(AzureFunction::RequestSwapPlayer, request);

#include "backend/AzureFunctionName.h"
#include "backend/RequestBase.h"
#include "backend/SaveData.h"
#include "backend/TitleDataManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/MainThread.h"
#include "platform/base/RecordJson.h"
#include "server/EmbeddedBackend.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

#include <filesystem>

class ServerFixture : public testing::Test {
protected:
    ServerFixture() {
        Clock::StepByHand(DateTime(2026, 1, 5, 10)); // a Monday
        std::filesystem::remove(path);
        Start();
    }
    ~ServerFixture() override {
        Stop();
        std::filesystem::remove(path);
        Clock::Reset();
    }

    // Restarts the backend on the same file, as when the program starts again.
    void Start(EmbeddedBackend::Users inUsers = EmbeddedBackend::Users::Several) {
        Stop();
        auto started = std::make_unique<EmbeddedBackend>(path, inUsers);
        backend = started.get();
        BackendKit::Set(std::move(started));
    }
    void Stop() { BackendKit::Set(nullptr); }

    // Returns the answer to an operation of BackendKit, or throws its error.
    template <class Result, class Operation, class... Request>
    Result Ask(Operation inOperation, const Request&... inRequest) {
        std::optional<Result> result;
        std::optional<PlayFabError> error;
        (*backend.*inOperation)(
            inRequest..., [&](const Result& answer) { result = answer; },
            [&](const PlayFabError& answer) { error = answer; });
        EXPECT_FALSE(result || error) << "answered inside the call";
        MainThread::Run();
        if (error) throw *error;
        return result.value();
    }

    LoginResult LogIn(const std::string& inDevice = "phone") {
        return Ask<LoginResult>(&EmbeddedBackend::Login,
                                LoginRequest{.credential = inDevice,
                                             .createAccount = true,
                                             .titleDataKeys = TitleDataManager::GetAllTitleDataKeys()});
    }

    std::string Call(AzureFunction inFunction, RecordView inRequest) {
        return Ask<ExecuteFunctionResult>(
                   &EmbeddedBackend::ExecuteFunction,
                   ExecuteFunctionRequest{.functionName = NameOf(inFunction) + "_2024.1.0",
                                          .functionParameter = ToJsonText(inRequest, JsonForm::Stored)})
            .functionResult;
    }
    template <class Answer, class Request = RequestBase>
    Answer Call(AzureFunction inFunction, const Request& inRequest = {}) {
        return *FromJsonText<Answer>(Call(inFunction, RecordView(inRequest)), JsonForm::Plain);
    }

    // The career as the game has it after a login.
    SaveData GetCareer(const std::string& inDevice = "phone") {
        SaveData career;
        career.Parse(LogIn(inDevice).userData);
        return career;
    }

    // The backend's file, to read and change it behind the backend's back.
    Store OpenStore() const {
        Store store(path);
        store.Open();
        return store;
    }

    const std::string path = Files::DataFolder() + "/backend.db";
    LogLines log;
    EmbeddedBackend* backend = nullptr; // the one that gets the calls
};
