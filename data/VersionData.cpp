/*
 * Expands a short table of releases into one entry per full version number. Each row covers a run
 * of patches that share all their settings, and the constructor writes the row's values once for
 * each patch. The rows are used only while a VersionData is constructed; afterwards the entries
 * stand alone.
 */
#include "data/VersionData.h"

#include <fmt/format.h>

namespace PlayFabInterfaces {

RECORD_TYPE(VersionData)
RECORD_TYPE(ServerFallbackData)

namespace {

struct Cluster {
    const char* name = "";
    const char* ipv4 = "";
    const char* ipv6 = "";
};

// Every game server runs on the user's own device.
constexpr const char* none = "";
// These names stay apart even though their addresses are equal, so that each row still tells which
// server its release belongs to.
constexpr const char* development = "127.0.0.1";
constexpr const char* production1 = "127.0.0.1";
constexpr const char* production2 = "127.0.0.1";
constexpr const char* production3 = "127.0.0.1";
constexpr Cluster noCluster;
constexpr Cluster clusterA = {"A", "127.0.0.1", "::1"};
constexpr Cluster clusterB = {"B", "127.0.0.1", "::1"};

// A release takes more than one row when its patches differ in a setting: 2021.8 is split at patch
// 3 because only that patch has softUpdate, and 2022.7 because its addressableVersion goes from 2
// to 3.
constexpr struct {
    const char* version;
    // Both ends are included, so a release with a single patch has the same number twice.
    int firstPatch, lastPatch;
    const char* server;
    bool forceUpdate, softUpdate;
    // Patches can share a postfix that names another patch: 2022.1.1 to 2022.1.5 all use
    // "_2022.1.1".
    const char* functionPostfix;
    // A reference, so that each cluster is written down once. It must refer to an object with
    // static storage, or the table couldn't be constexpr.
    const Cluster& fallback;
    int32_t addressableVersion;
} releases[] = {
    // clang-format off
    {"2021.1", 0, 4, none, true, false, "", noCluster, 0},
    {"2021.2", 0, 1, none, true, false, "", noCluster, 0},
    {"2021.3", 0, 1, none, true, false, "_2021.3.0", noCluster, 0},
    {"2021.4", 0, 0, none, true, false, "_2021.4.0", noCluster, 0},
    {"2021.5", 0, 0, development, true, false, "_2021.5.0", noCluster, 0},
    {"2021.6", 0, 0, production1, true, false, "_2021.6.0", noCluster, 0},
    {"2021.7", 0, 2, production2, true, true, "_2021.7.0", noCluster, 0},
    {"2021.8", 0, 2, production3, true, false, "_2021.8.0", clusterA, 0},
    {"2021.8", 3, 3, production3, true, true, "_2021.8.0", clusterA, 0},
    {"2022.1", 0, 0, production2, true, true, "_2022.1.0", clusterB, 0},
    {"2022.1", 1, 5, production2, true, true, "_2022.1.1", clusterB, 0},
    {"2022.2", 0, 2, production3, true, true, "_2022.2.0", noCluster, 0},
    {"2022.3", 0, 7, production1, true, true, "_2022.3.0", noCluster, 0},
    {"2022.4", 0, 5, production2, true, true, "_2022.4.0", noCluster, 0},
    {"2022.5", 0, 1, production3, true, true, "_2022.5.0", noCluster, 0},
    {"2022.6", 0, 5, production1, true, true, "_2022.6.0", noCluster, 0},
    {"2022.7", 0, 0, production2, true, true, "_2022.7.0", noCluster, 2},
    {"2022.7", 1, 1, production2, true, true, "_2022.7.0", noCluster, 3},
    {"2023.1", 0, 2, production3, true, true, "_2023.1.0", noCluster, 5},
    {"2023.2", 0, 1, production1, true, true, "_2023.2.0", noCluster, 6},
    {"2023.3", 0, 0, production2, true, true, "_2023.3.0", noCluster, 7},
    {"2023.4", 0, 6, production3, true, true, "_2023.4.0", noCluster, 8},
    {"2023.5", 0, 3, production1, true, true, "_2023.5.0", noCluster, 9},
    {"2024.1", 0, 1, production2, true, true, "_2024.1.0", noCluster, 10},
    {"2024.1", 2, 4, production2, false, false, "_2024.1.0", noCluster, 10},
    // clang-format on
};

}

// The row for 2021.1 with patches 0 to 4 becomes the five keys "2021.1.0" to "2021.1.4". If two
// rows covered the same patch, the later one would replace the entry of the earlier, so the ranges
// of a release mustn't overlap. A new patch needs a higher lastPatch or a row of its own to get an
// entry.
VersionData::VersionData() {
    for (const auto& row : releases)
        for (int patch = row.firstPatch; patch <= row.lastPatch; ++patch)
            data[fmt::format("{}.{}", row.version, patch)] = {
                .serverDns = row.server,
                .forceUpdate = row.forceUpdate,
                .softUpdate = row.softUpdate,
                .azureFunctionPostfix = row.functionPostfix,
                .fallback_cluster_name = row.fallback.name,
                .fallback_cluster_ipv4 = row.fallback.ipv4,
                .fallback_cluster_ipv6 = row.fallback.ipv6,
                .addressableVersion = row.addressableVersion,
            };
}

}
