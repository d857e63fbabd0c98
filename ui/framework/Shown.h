#pragma once
// Lets a manager show something to the user without knowing which screen does it. The record is in the
// manager's folder:
//
//     struct PackToReveal { std::string pack; };
//     Show(PackToReveal{"Daily"});
//
// The screen or dialog says in its own .cpp how:
//
//     SHOWS(PackToReveal, pack) { UIManager::instance->ChangeScreen<PackRevealScreen>(...); }

// A plain pointer, because it is initialised before any .cpp file registers itself.
template <class What> using Showing = void (*)(const What&);
template <class What> inline constinit Showing<What> shownBy = nullptr;

template <class What> void Show(const What& inWhat) { shownBy<What>(inWhat); }

#define SHOWS(What, inName)                                                                                  \
    static void Show##What(const What&);                                                                     \
    [[maybe_unused]] static const bool shows##What = (shownBy<What> = &Show##What);                          \
    static void Show##What([[maybe_unused]] const What& inName)
