/*
 * Turns values into protected text and back. On the way out JSON is packed as gzip, written as
 * Base64, encrypted and written as Base64 again; Read takes the same steps backwards. No step
 * brings in a time or a random number, because the keys in the store are made this way too and
 * must come out the same at each call. Damaged input ends in std::runtime_error, upon which
 * GetFromSettingsStore calls KeepAside and returns its default.
 */
#include "services/Protected.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "services/ReadJson.h"
#include "services/Settings.h"

static const unsigned char* Bytes(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }
static unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::string Base64::Encode(const std::string& bytes) {
    // Each three bytes begun take four characters: 4 bytes need (4 + 2) / 3 * 4 + 1 = 9 places, of
    // which 8 remain after the resize.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, 0);  // and the 0 that the function adds
    text.resize(size_t(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()))));
    return text;
}

std::string Base64::Decode(const std::string& text) {
    std::string bytes(text.size() / 4 * 3 + 3, 0);
    int size = EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size()));
    if (size < 0) throw std::runtime_error("this is not Base64");
    // The library counts padding as zero bytes: "TQ==" gives 3, less two signs leaves 1 byte, "M".
    // The max below keeps a text of mere padding from making the size negative.
    for (auto last = text.rbegin(); last != text.rend() && *last == '='; ++last) --size;
    bytes.resize(size_t(std::max(size, 0)));
    return bytes;
}

static std::string TripleDES(const std::string& value, bool isEncrypting) {
    // MD5 fills the first 16 bytes, just what two-key Triple DES takes; the rest is never read.
    unsigned char key[EVP_MAX_MD_SIZE];
    auto& phrase = Settings::Get().passPhrase;
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 8 bytes when encrypting: 13 bytes become 16, and 16 become 24.
    std::string result(value.size() + 8, 0);
    int size = 0, rest = 0;
    // The calls depend on each other in this order, and the first failure skips the rest. When
    // decrypting, the last one checks the padding, which is where a wrong pass phrase mostly
    // shows.
    if (!EVP_Digest(phrase.data(), phrase.size(), key, nullptr, EVP_md5(), nullptr) ||
        !EVP_CipherInit_ex(cipher.get(), EVP_des_ede_ecb(), nullptr, key, nullptr, isEncrypting) ||
        !EVP_CipherUpdate(cipher.get(), Bytes(result), &size, Bytes(value), int(value.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), Bytes(result) + size, &rest))
        throw std::runtime_error("this was not written with this pass phrase");
    result.resize(size_t(size + rest));
    return result;
}

std::string Crypto::Encrypt(const std::string& value) { return Base64::Encode(TripleDES(value, true)); }
std::string Crypto::Decrypt(const std::string& value) { return TripleDES(Base64::Decode(value), false); }

// The packing is done here, in blocks that are stored as they are: a library packs a little differently from version to
// version, and a key must be found again by packing it again.
std::string GZip::CompressData(const std::string& dataToCompress) {
    if (dataToCompress.empty()) return "";
    // Lowest byte first, as gzip wants its numbers: 0x1234 in two bytes gives 34 12.
    auto number = [](size_t value, int bytes) {
        std::string text;
        for (int i = 0; i < bytes; ++i) text += char(value >> (8 * i));
        return text;
    };
    // The length is given because the header has zero bytes in it, at which the string would
    // otherwise end. Its time field stays zero, or the same data would pack differently each time.
    std::string packed("\x1F\x8B\x08\0\0\0\0\0\0\xFF", 10);
    // The most that the 16-bit length of a stored block can say: 70,000 bytes make blocks of
    // 65,535 and 4,465.
    constexpr size_t BLOCK = 0xFFFF;
    for (size_t from = 0; from < dataToCompress.size(); from += BLOCK) {
        size_t size = std::min(BLOCK, dataToCompress.size() - from);
        bool isLast = from + size == dataToCompress.size();
        // The first byte marks the last block and the kind, stored; then come the length and its
        // complement, by which a reader checks it.
        packed += number(isLast, 1) + number(size, 2) + number(~size, 2) + dataToCompress.substr(from, size);
    }
    packed += number(crc32(0, Bytes(dataToCompress), uInt(dataToCompress.size())), 4) + number(dataToCompress.size(), 4);
    return Base64::Encode(packed);
}

std::string GZip::DecompressData(const std::string& compressedData) {
    if (compressedData.empty()) return "";
    std::string packed = Base64::Decode(compressedData), data;
    z_stream stream{};
    // 16 on top of the window size makes zlib expect the gzip wrapping and check its checksum and
    // length.
    if (inflateInit2(&stream, 16 + MAX_WBITS) != Z_OK) throw std::runtime_error("no memory to unpack");
    stream.next_in = Bytes(packed);
    stream.avail_in = uInt(packed.size());
    int state = Z_OK;
    // Ends also with input that was cut short: once inflate can't get any further it returns
    // Z_BUF_ERROR, which is refused below.
    while (state == Z_OK) {
        char piece[4096];
        stream.next_out = reinterpret_cast<unsigned char*>(piece);
        stream.avail_out = sizeof piece;
        state = inflate(&stream, Z_NO_FLUSH);
        data.append(piece, sizeof piece - stream.avail_out);
    }
    // Before the throw, or a damaged text would leak zlib's memory.
    inflateEnd(&stream);
    if (state != Z_STREAM_END) throw std::runtime_error("the packed data is damaged");
    return data;
}

std::string SerializationHelper::CompressAndEncryptData(const std::string& serializedData) {
    // Empty stays empty, so a null value is stored as an empty text, and GetFromSettingsStore
    // answers that with the default.
    return serializedData.empty() ? "" : Crypto::Encrypt(GZip::CompressData(serializedData));
}

nlohmann::json SerializationHelper::Read(const std::string& data, bool decrypt) {
    if (data.empty()) throw std::runtime_error("dataToDeserialize cannot be null or empty!");
    auto json = ReadJson(decrypt ? GZip::DecompressData(Crypto::Decrypt(data)) : data);
    if (json.is_discarded()) throw std::runtime_error("this is no JSON");
    return json;
}

void SettingsStoreExtensions::KeepAside(const std::string& key, const std::string& storedKey, const std::string& damaged) {
    std::string aside = storedKey + ".damaged";
    // Without this, each read of the same damaged value would write and warn again. A different
    // damaged text replaces the one kept before.
    if (Store::GetText(aside) == damaged) return;     // said before
    Store::Set(aside, damaged);
    Log::Warning("the saved value of ", key, " can't be read and counts as missing; its text is kept");
}
