/*
 * Times one purchase event from its construction through Describe to Queue, against a client whose
 * data folder lies under the working directory. The client is a shared instance, so it is set up
 * and started before the measurement, then ended and reset before the folder goes.
 */
#include "bench/Bench.h"

#include "analytics/publisher/Trevast.h"
#include "analytics/publisher/TrevastEvents.h"
#include "platform/base/Files.h"

#include <filesystem>

// What an analytics event costs the game: describing, checking and storing it, on disk too.
BENCH(analytics) {
    std::string folder = std::filesystem::current_path() / "build/bench-analytics";
    Files::SetDataFolder(folder);
    Trevast& client = Trevast::Instance();
    client.Setup({"https://{0}.invalid/", "key", "key"});
    client.SetSessionId("session");
    client.Start();
    double nanoseconds = Bench::Measure([] {
        // The event is built anew in each call, so the figure covers filling its fields as well as
        // describing and queueing it.
        return Queue(Fernwick::TrevastEvents::VirtualCurrencyPurchase{.CurrencyAmount = 500,
                                                                      .CurrencyName = "Money",
                                                                      .HcBalance = 120,
                                                                      .ProductFamily = "FootballerUpgrade",
                                                                      .ProductId = "FootballerUpgrade_812",
                                                                      .ScBalance = 81'000}
                         .Describe());
    });
    Bench::Print("analytics.queue_us", nanoseconds / 1000, "us");
    client.End();
    Trevast::Reset();
    std::filesystem::remove_all(folder);
}
