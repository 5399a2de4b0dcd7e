#include "engine/drawing/Pixels.h"

#include <png.h>
#include <SDL_image.h>
#include <zlib.h>

#include <algorithm>

namespace {

constexpr int LargestSide = 4096;
constexpr std::string_view JpegStart = "\xff\xd8";

bool canShow(Size size)
{
    return std::min(size.width, size.height) > 0 && std::max(size.width, size.height) <= LargestSide;
}

// One after the other, JPEG has sections that begin with a marker and their length; one holds the size.
Size sizeOfJpeg(std::string_view bytes)
{
    auto number = [&](size_t at) { return uint8_t(bytes[at]) << 8 | uint8_t(bytes[at + 1]); };
    for (size_t at = 2; at + 9 <= bytes.size();) {
        int marker = number(at);
        if (marker >= 0xffc0 && marker <= 0xffcf && marker != 0xffc4 && marker != 0xffc8 && marker != 0xffcc)
            return {float(number(at + 7)), float(number(at + 5))};
        // Markers may be filled up with further ff.
        at += marker == 0xffff ? 1 : 2 + number(at + 2);
    }
    return {};
}

// Whether a PNG is there from its head to its pixels, unharmed: each of its sections has a length, a name,
// and a sum over both name and content.
bool isWholePng(std::string_view bytes)
{
    auto number = [&](size_t at) {
        uint32_t value = 0;
        for (char byte : bytes.substr(at, 4)) value = value << 8 | uint8_t(byte);
        return value;
    };
    constexpr size_t Signature = 8, Around = 12;
    if (bytes.size() < Signature) return false;
    bool hasPixels = false;
    for (size_t at = Signature; at != bytes.size();) {
        if (bytes.size() - at < Around || number(at) > bytes.size() - at - Around) return false;
        const uint32_t length = number(at);
        const auto* named = reinterpret_cast<const Bytef*>(bytes.data() + at + 4);
        if (crc32(0, named, length + 4) != number(at + 8 + length)) return false;
        const std::string_view name = bytes.substr(at + 4, 4);
        if (name == "IEND") break;
        hasPixels |= name == "IDAT";
        at += Around + length;
    }
    return hasPixels;
}

Pixels decodeJpeg(std::string_view bytes)
{
    if (!canShow(sizeOfJpeg(bytes))) return {};
    SDL_Surface* read = IMG_LoadJPG_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())));
    SDL_Surface* picture = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
    Pixels pixels;
    if (picture) {
        auto* argb = static_cast<uint32_t*>(picture->pixels);
        pixels = {picture->w, picture->h, {argb, argb + picture->w * picture->h}};
    }
    SDL_FreeSurface(picture);
    SDL_FreeSurface(read);
    return pixels;
}

// libpng's own reader of pictures in memory, which never asks for more bytes than there are.
class PngReader {
public:
    explicit PngReader(std::string_view bytes)
    {
        m_image.version = PNG_IMAGE_VERSION;
        png_image_begin_read_from_memory(&m_image, bytes.data(), bytes.size());
    }
    ~PngReader() { png_image_free(&m_image); }
    PngReader(const PngReader&) = delete;
    PngReader& operator=(const PngReader&) = delete;

    // Empty when the picture's beginning is damaged.
    Size size() const { return {float(m_image.width), float(m_image.height)}; }
    Pixels read()
    {
        if (!canShow(size())) return {};
        Pixels pixels{int(m_image.width), int(m_image.height), {}};
        pixels.argb.resize(size_t(m_image.width) * m_image.height);
        m_image.format = PNG_FORMAT_BGRA;
        m_image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
        if (!png_image_finish_read(&m_image, nullptr, pixels.argb.data(), 0, nullptr)) return {};
        int pitch = pixels.columns * 4;
        SDL_PremultiplyAlpha(pixels.columns, pixels.rows, SDL_PIXELFORMAT_ARGB8888, pixels.argb.data(), pitch,
                             SDL_PIXELFORMAT_ARGB8888, pixels.argb.data(), pitch);
        return pixels;
    }

private:
    png_image m_image{};
};

}  // namespace

Pixels Pixels::decode(std::string_view bytes)
{
    return bytes.starts_with(JpegStart) ? decodeJpeg(bytes) : PngReader(bytes).read();
}

Size Pixels::sizeOf(std::string_view bytes)
{
    Size size = bytes.starts_with(JpegStart) ? sizeOfJpeg(bytes)
                : isWholePng(bytes)          ? PngReader(bytes).size()
                                             : Size{};
    return canShow(size) ? size : Size{};
}
