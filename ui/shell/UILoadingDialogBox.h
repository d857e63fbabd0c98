#pragma once

#include <algorithm>

// Keeps the player waiting while a request is under way. Whoever shows it hides it again; it goes with the
// last of them.
class UILoadingDialogBox {
public:
    static void ShowDialog() { sCount++; }
    static void HideDialog() { sCount = std::max(0, sCount - 1); }
    static bool IsShown() { return sCount > 0; }

private:
    static inline int sCount = 0;
};
