#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <string>

class Label;

// Shown if this device already has a club elsewhere. The user can bring it over, or begin a new one and get a
// reward for that.
class UIAccountMigrationDialogBox : public UIDialogBox {
public:
    COMPONENT(UIAccountMigrationDialogBox, UIDialogBox, RewardButton, MigrateButton, RewardText)
    Required<Button> RewardButton, MigrateButton;
    Required<Label> RewardText;

    using OnChoice = std::function<void(const std::string& sourcePlayfabID, bool shouldMigrate)>;
    static void Offer(const std::string& inSourcePlayfabID, const OnChoice& inOnComplete);

    void OnStart() override;
    void Setup(const std::string& inSourcePlayfabID, OnChoice inOnComplete);
    void OnCloseButton() override {} // the back key is no answer

private:
    void ProcessChoice(bool shouldMigrate);

    std::string mSourcePlayfabId;
    OnChoice mOnComplete;
};
