/*
 * Decodes JPEG and PNG bytes into 32-bit ARGB pixels, or reads just their size. Bytes without the
 * JPEG start go to the PNG reader. Either way the size is checked before the picture is decoded,
 * and failure gives an empty result.
 */
#include "engine/Pixels.h"

#include <png.h>
#include <SDL_image.h>

#include <algorithm>

namespace {

constexpr int LargestSide = 4096;
constexpr std::string_view JpegStart = "\xff\xd8";

bool canShow(Size size)
{
    // Both sides must lie from 1 to LargestSide: 4096 by 1 passes, 4097 by 1 does not.
    return std::min(size.width, size.height) > 0 && std::max(size.width, size.height) <= LargestSide;
}

// One after the other, JPEG has sections that begin with a marker and their length; one holds the size.
Size sizeOfJpeg(std::string_view bytes)
{
    // Two bytes, the high one first: 01 2c is 300.
    auto number = [&](size_t at) { return uint8_t(bytes[at]) << 8 | uint8_t(bytes[at + 1]); };
    // Starts after the two opening bytes. The furthest byte read is at + 8, hence the 9.
    for (size_t at = 2; at + 9 <= bytes.size();) {
        int marker = number(at);
        // These markers begin a frame, with the height before the width; the three left out lie in
        // the same range but carry no size.
        if (marker >= 0xffc0 && marker <= 0xffcf && marker != 0xffc4 && marker != 0xffc8 && marker != 0xffcc)
            return {float(number(at + 7)), float(number(at + 5))};
        // Markers may be filled up with further ff.
        at += marker == 0xffff ? 1 : 2 + number(at + 2);
    }
    return {};
}

Pixels decodeJpeg(std::string_view bytes)
{
    if (!canShow(sizeOfJpeg(bytes))) return {};
    SDL_Surface* read = IMG_LoadJPG_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())));
    SDL_Surface* picture = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
    Pixels pixels;
    if (picture) {
        auto* argb = static_cast<uint32_t*>(picture->pixels);
        // Copies the rows as one block, which needs them to follow each other without padding.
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
        // Blue first in memory is ARGB when read as a little-endian 32-bit number.
        m_image.format = PNG_FORMAT_BGRA;
        m_image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
        if (!png_image_finish_read(&m_image, nullptr, pixels.argb.data(), 0, nullptr)) return {};
        int pitch = pixels.columns * 4;
        // Multiplies the colours by their alpha, in place: red 200 at alpha 128 becomes about 100.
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
    // Reads only as far as the size, without decoding pixels; a size that decode() would refuse
    // comes back empty.
    Size size = bytes.starts_with(JpegStart) ? sizeOfJpeg(bytes) : PngReader(bytes).size();
    return canShow(size) ? size : Size{};
}
