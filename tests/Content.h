// A server with newer levels and drawings.
#pragma once
#include <glib.h>

#include <nlohmann/json.hpp>

#include "services/ContentCatalogDependencyDownloadManager.h"
#include "services/Settings.h"
#include "tests/Peer.h"

// Plays the server and points the game at itself for as long as it lives. Offer and OfferScene
// change the list and publish it; whoever edits the list directly has to call Publish.
struct ContentPeer : Peer {
    nlohmann::json list;                         // content.json

    // The game starts with this address, and forgets it at the end.
    ContentPeer() {
        Settings::Get().content.address = address;
        ContentCatalogDependencyDownloadManager::Init();
    }
    ~ContentPeer() {
        Engine::Reset();
        Settings::Get() = {};
        ContentCatalogDependencyDownloadManager::Init();
    }
    void Offer(const std::string& file, const std::string& text) {
        Answer("/" + file, text);
        // GLib hands over a string that must be freed with g_free; the list has its own copy by
        // then.
        char* hash = g_compute_checksum_for_string(G_CHECKSUM_SHA256, text.data(), gssize(text.size()));
        list["files"][file] = {{"size", text.size()}, {"sha256", hash}};
        g_free(hash);
        Publish();
    }
    void OfferScene(const std::string& scene, const std::string& text, const std::vector<std::string>& needs = {}) {
        // Entered before Offer, which publishes the list.
        list["scenes"][scene] = needs;
        Offer(scene, text);
    }
    void Publish() { Answer("/content.json", list.dump()); }
};
