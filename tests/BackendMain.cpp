// A backend on this machine, to play with; see tests/backend.
#include <filesystem>
#include <fstream>
#include <iostream>

#include "services/Settings.h"
#include "tests/BackendPeer.h"

// Runs the test backend on port 8443 until the input ends, for a game started by hand. It first
// writes a settings file to the path given as the first argument, which must be there, then prints
// what the backend is told while words typed in change how it behaves.
int main(int, char** words) {
    BackendPeer backend(8443);
    // The certificate moves beside the settings, where it is in nobody's way when this is killed.
    auto certificate = std::filesystem::absolute(words[1]).replace_extension(".pem");
    std::filesystem::copy_file(Settings::Get().certificate, certificate, std::filesystem::copy_options::overwrite_existing);
    // The settings take the new path and hand back the old one for removal. This must come before
    // backend.Settings() below, which writes that path out.
    std::filesystem::remove(std::exchange(Settings::Get().certificate, certificate));
    backend.onTold = [](const std::string& what) { std::cout << what << std::endl; };
    backend.peer.Answer("/values.json", R"({"level_complete_event_networks_s2s": "Lamps"})");
    // The unnamed stream closes at the end of the statement, so the file is complete before the
    // prompt invites anyone to use it.
    std::ofstream(words[1]) << backend.Settings() << "attribution: {network: Lamps}\nvalues: {address: " << backend.peer.address << "/values.json}\n";
    std::cout << "Play with it:  BULBS_SETTINGS=" << words[1] << " ./play\n"
              << "Then type a fault to live through: Slow, CutsOff, Nonsense, Refuses, Fails, Gone; or Fine\n"
              << "Forget: no token is good any more. A number: new tokens are good for so many seconds" << std::endl;
    for (std::string word; std::cin >> word;) {
        if (word == "Gone") backend.peer.Close();
        else if (word == "Forget") backend.ForgetTokens();
        else if (std::isdigit(word[0])) backend.lifetime = std::stoi(word);
        else {
            bool isKnown = false;
            for (auto& [name, number] : WordsOf(Mood()).words)
                if (name == word) backend.peer.mood = Mood(number), isKnown = true;
            // Setting the mood would not undo Gone; the peer has to be opened again.
            if (word == "Fine") backend.peer.Close(), backend.peer.Open();
            if (!isKnown) std::cout << "there is no " << word << std::endl;
        }
    }
}
