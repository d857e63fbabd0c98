#include "platform/base/Files.h"
#include "platform/base/MainThread.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

// A graphics driver doesn't free its tables when unloaded, which would count as a leak: keep it loaded.
extern "C" int dlclose(void*) { return 0; }

// The leak checker would guess where the memory of that driver's threads is, and crash on a wrong guess.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

// Does what a test's last frame has left for the next one: errors would open dialogs in the next test's game.
class ForgottenWork : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { MainThread::Run(); }
};

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new ForgottenWork);
    // Each run has a data folder of its own, because several run at once.
    std::string folder = std::filesystem::temp_directory_path() / "gorvane-tests-XXXXXX";
    Files::SetDataFolder(mkdtemp(folder.data()));
    int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
