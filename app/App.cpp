#include "app/App.h"

COMPONENT_TYPE(App)

App::App() { instance = this; }

App::~App() {
    if (instance == this) instance = nullptr;
}
