/*
 * Runs zlib over whole texts in memory, with thin wrappers that add a file on either side. Both
 * directions set up a z_stream for gzip, give it to a guard that releases it on every way out, and
 * turn zlib's result codes into exceptions. Packing takes one step into a buffer of sufficient
 * size, while unpacking can't know the size beforehand and grows the text chunk by chunk.
 */
#include "core/storage/GzipUtil.h"

#include "engine/platform/FileReplace.h"

#include <memory>
#include <stdexcept>
#include <zlib.h>

namespace
{
constexpr int kGzipFormat = 15 + 16; ///< 15: the largest window; 16: gzip's header and checksum

// zlib takes non-const pointers even for input it only reads, hence the const_cast. The functions
// below let zlib write only into packed and chunk, which are not const.
Bytef* Bytes(std::string_view p_text)
{
    return reinterpret_cast<Bytef*>(const_cast<char*>(p_text.data()));
}
} // namespace

std::string Quorvel::GzipUtil::Compress(std::string_view p_string)
{
    z_stream stream{};
    if (deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, kGzipFormat, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("the text can't be compressed");
    // Declared only after the set-up succeeded, so deflateEnd never gets a stream that was not set
    // up.
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, deflateEnd);
    // deflateBound gives the largest size the packed text can reach, so a single deflate call with
    // Z_FINISH can complete the stream. The surplus is cut off afterwards by total_out.
    std::string packed(deflateBound(&stream, p_string.size()), '\0');
    stream.next_in = Bytes(p_string);
    stream.avail_in = static_cast<uInt>(p_string.size());
    stream.next_out = Bytes(packed);
    stream.avail_out = static_cast<uInt>(packed.size());
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END)
        throw std::runtime_error("the text can't be compressed");
    packed.resize(stream.total_out);
    return packed;
}

void Quorvel::GzipUtil::CompressToFile(std::string_view p_string, const std::filesystem::path& p_path)
{
    if (!ReplaceFile(p_path, Compress(p_string)))
        throw std::runtime_error("the compressed text can't be written");
}

std::string Quorvel::GzipUtil::Uncompress(std::string_view p_data, std::size_t p_most)
{
    z_stream stream{};
    if (inflateInit2(&stream, kGzipFormat) != Z_OK)
        throw std::runtime_error("the data can't be decompressed");
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    stream.next_in = Bytes(p_data);
    stream.avail_in = static_cast<uInt>(p_data.size());
    std::string text;
    char chunk[4096];
    int result = Z_OK;
    // Z_OK means that there may be more to unpack. Input that stops too early ends the loop as
    // well: inflate then makes no progress and returns Z_BUF_ERROR, which the test after the loop
    // reports.
    while (result == Z_OK)
    {
        stream.next_out = Bytes({chunk, sizeof chunk});
        stream.avail_out = sizeof chunk;
        result = inflate(&stream, Z_NO_FLUSH);
        text.append(chunk, sizeof chunk - stream.avail_out);
        // Tested after each chunk, so the text exceeds p_most by at most 4096 bytes before the
        // throw, however much the data would expand to.
        if (text.size() > p_most)
            throw std::runtime_error("the compressed text is too long");
    }
    if (result != Z_STREAM_END)
        throw std::runtime_error("the compressed data is damaged or cut short");
    return text;
}

std::string Quorvel::GzipUtil::UncompressFromFile(const std::filesystem::path& p_path)
{
    const auto file = ReadFile(p_path);
    if (!file)
        throw std::runtime_error("the compressed file can't be read");
    return Uncompress(*file);
}
