// The leak check runs when the graphics driver is already unloaded, and then blames it for what it can no longer name.
extern "C" int dlclose(void*) {
    return 0;
}
