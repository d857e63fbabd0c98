#pragma once

#include "ui/framework/UIScreen.h"

class Label;

// The hub of a career. So far it names the club.
class HomeScreen : public UIScreen {
public:
    COMPONENT(HomeScreen, UIScreen, clubName)

    Required<Label> clubName;

    static void CheckExpiredContracts() {} // of superstars: there are none yet

    void OnEnter() override;
};
