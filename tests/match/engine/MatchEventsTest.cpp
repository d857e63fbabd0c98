/*
 * Checks that a list handed out earlier keeps its contents while events are added or changed, and
 * that a rewind also takes back later changes to events that remain.
 */
#include "match/engine/MatchEvents.h"

#include <gtest/gtest.h>

namespace {

TEST(MatchEventsTest, ReadersKeepWhatTheyHave) {
    MatchEvents events;
    for (int i = 0; i < 200; i++)
        events.Add({.timeStamp = i});
    SharedList<SimulationData> shown = events.GetList();
    // The second argument is the index at which the change became known. The list taken before
    // keeps the old value of event 100.
    events.Change(100, 200).intentSuccess = true;
    events.Add({.timeStamp = 200});
    EXPECT_EQ(shown.Size(), 200);
    EXPECT_FALSE(shown[100].intentSuccess);
    EXPECT_TRUE(events[100].intentSuccess);
    EXPECT_EQ(events[200].index, 200);
}

TEST(MatchEventsTest, RewindsWhatTurnedOutLater) {
    MatchEvents events;
    for (int i = 0; i < 100; i++)
        events.Add({.timeStamp = i});
    events.Change(10, 20).intentSuccess = true;
    events.Change(11, 70).intentSuccess = true;
    events.Change(90, 95).intentSuccess = true;
    // Events 0 to 50 stay, 51 in all. The change to 10 was known at 20 and survives; the one to 11
    // came at 70, so it is undone although the event itself remains.
    events.RemoveNewerThan(50);
    EXPECT_EQ(events.GetList().Size(), 51);
    EXPECT_TRUE(events[10].intentSuccess);
    EXPECT_FALSE(events[11].intentSuccess);
    EXPECT_THROW(events[51], std::out_of_range);
}

}
