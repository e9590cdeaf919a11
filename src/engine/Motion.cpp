/*
 * Turns written motions into curves, in two passes. Reader takes the lines into a WrittenFile and
 * follows "like" into other files; Builder then follows "like" between the motions of the result,
 * numbers the parts and makes one curve for each part and kind of movement. Errors in the text are
 * thrown, and GetMotions catches and logs them. It also keeps every answer, even an empty one, for
 * the next call.
 */
#include "engine/Motion.h"

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/ParseNumber.h"
#include "engine/Paths.h"

namespace Orvane {
namespace {

constexpr int MostFiles = 10;  // that build on one another

// A motion as it was written.
struct Written {
    struct Item {
        std::string part;  // or "hit"
        Motion::Course::Kind kind = Motion::Course::Turn;
        float value = 0;
        bool isAdded = false;  // to how the part stands
        // Set for "face=shout"; kind and value then keep their defaults.
        std::optional<std::string> look;
    };
    struct Moment {
        float time;
        std::vector<Item> items;
    };
    // "where" is the file and line for error messages. Every motion that was read has one, so an
    // empty one marks an entry that was never written.
    std::string where, like;
    float seconds = 0;  // 0: as long as the one that it is like
    // Empty when nothing was said, so that the end of the motion it is like can take its place.
    std::optional<Motion::End> end;
    std::vector<Moment> moments;
};
struct WrittenFile {
    std::vector<Written::Item> stand;
    std::map<std::string, Written> motions;
};

std::optional<float> ReadNumber(std::string_view text) {
    const auto number = ParseNumber<float>(text);
    // The limit also turns away infinity and NaN, for which the comparison is false.
    return number && std::abs(*number) < 10000 ? number : std::nullopt;
}

class Reader {
public:
    explicit Reader(const MotionTexts& texts) : texts(texts) {}

    WrittenFile Read(const std::string& name, int depth = 0) {
        const auto text = texts(name);
        if (!text) throw std::runtime_error("there are no motions " + name);
        // Ends a circle of files, which would otherwise recurse without end. A chain that is
        // merely too long ends here as well.
        if (depth > MostFiles) throw std::runtime_error("motions/" + name + " is like itself");
        WrittenFile file;
        Written* motion = nullptr;
        std::istringstream lines(*text);
        int number = 0;
        for (std::string line; std::getline(lines, line);) {
            const std::string where = "motions/" + name + ":" + std::to_string(++number);
            // Only a space at the start makes a line a moment of the motion above it.
            const bool isBelow = line.starts_with(' ');
            std::istringstream words(line.substr(0, line.find("//")));
            std::string first;
            if (!(words >> first)) continue;
            if (isBelow) {
                const auto time = ReadNumber(first);
                if (!motion || !time || *time < 0) Fail(where, "a moment needs its time, below a motion");
                motion->moments.push_back({*time, ReadItems(words, where)});
            } else if (first == "like") {
                words >> first;
                // Takes the place of all that was read so far, so this line has to come before
                // whatever the file adds or changes.
                file = Read(first, depth + 1);
            } else if (first == "stand") {
                for (Written::Item& item : ReadItems(words, where)) {
                    // The later value wins, also over one from the file it is like: "arm 20"
                    // replaces "arm 10" but leaves "arm.x 1" alone. A look and a turn share the
                    // same kind, so the presence of a look tells them apart.
                    std::erase_if(file.stand, [&](const Written::Item& old) {
                        return old.part == item.part && old.kind == item.kind && old.look.has_value() == item.look.has_value();
                    });
                    file.stand.push_back(std::move(item));
                }
            } else {
                // Written again, a motion replaces the earlier one whole. The pointer stays good
                // while others are added, because a map does not move its entries.
                motion = &(file.motions[first] = ReadHead(words, where));
                // The same as it is in another file.
                if (!motion->like.empty() && texts(motion->like)) {
                    // When "like" names a file, the motion of the same name is taken from there at
                    // once. Any other name is left for Builder to find among the motions.
                    WrittenFile other = Read(motion->like, depth + 1);
                    Written& same = other.motions[first];
                    // The brackets above make an empty entry for a missing name, which is
                    // recognised by its empty "where".
                    if (same.where.empty()) Fail(where, motion->like + " has no " + first);
                    // Stretches the moments to the new length: from 1 second to 2, the moment at
                    // 0.5 moves to 1. Without two known lengths the times stay.
                    const float scale = motion->seconds > 0 && same.seconds > 0 ? motion->seconds / same.seconds : 1;
                    for (Written::Moment& moment : same.moments) moment.time *= scale;
                    motion->moments = std::move(same.moments);
                    if (motion->seconds == 0) motion->seconds = same.seconds;
                    if (!motion->end) motion->end = same.end;
                    motion->like = same.like;
                }
            }
        }
        return file;
    }

    [[noreturn]] static void Fail(const std::string& where, const std::string& what) { throw std::runtime_error(where + ": " + what); }

private:
    static Written ReadHead(std::istream& words, const std::string& where) {
        Written head;
        head.where = where;
        for (std::string word; words >> word;) {
            // Zero or a negative number is no length and falls through to the error below.
            if (const auto seconds = ReadNumber(word); seconds && *seconds > 0) head.seconds = *seconds;
            else if (word == "loop") head.end = Motion::End::Repeats;
            else if (word == "holds") head.end = Motion::End::Holds;
            else if (word != "like" || !(words >> head.like)) Fail(where, "a motion has no \"" + word + "\"");
        }
        if (head.seconds == 0 && head.like.empty()) Fail(where, "how many seconds does it take?");
        return head;
    }

    // arm 128, hips.x by 0.16, face=shout, hit
    static std::vector<Written::Item> ReadItems(std::istream& words, const std::string& where) {
        std::vector<Written::Item> items;
        // "hips.x by 0.16" becomes the part "hips" with kind x, value 0.16 and isAdded set.
        // Nothing between two commas is passed over.
        for (std::string text; std::getline(words, text, ',');) {
            std::istringstream parts(text);
            Written::Item item;
            std::string word;
            if (!(parts >> item.part)) continue;
            if (const size_t equal = item.part.find('='); equal != item.part.npos) {
                item.look = item.part.substr(equal + 1);
                item.part.resize(equal);
            } else if (item.part != "hit") {
                if (const size_t dot = item.part.find('.'); dot != item.part.npos) {
                    static constexpr std::string_view kinds[] = {"", "x", "y", "size", "alpha"};  // in their order
                    const auto kind = std::ranges::find(kinds, std::string_view(item.part).substr(dot + 1));
                    if (kind == std::end(kinds)) Fail(where, "what is " + item.part + "?");
                    // The place in the table is the value of the enum, so a new kind needs the
                    // same place in both, and in ValueOf.
                    item.kind = Motion::Course::Kind(kind - std::begin(kinds));
                    item.part.resize(dot);
                }
                parts >> word;
                if (word == "by") item.isAdded = true, parts >> word;
                const auto value = ReadNumber(word);
                if (!value) Fail(where, item.part + " needs a number");
                item.value = *value;
            }
            // The part is empty after "=shout" or ".x 1"; a word is left over in "arm 12 8".
            if (item.part.empty() || parts >> word) Fail(where, "what does \"" + text + "\" mean?");
            items.push_back(std::move(item));
        }
        return items;
    }

    // Only a reference: the texts must outlive the Reader.
    const MotionTexts& texts;
};

// Between two keys it runs from one to the other without turning back; where it turns, it does so gently.
Curve MakeCurve(std::vector<Curve::Key> keys, bool repeats) {
    // There must be at least one key, and the times must rise without repeating, since each rise
    // is divided by the time between two keys. BuildMotion gets both from its map.
    const size_t last = keys.size() - 1;
    const auto rise = [&](size_t i) { return (keys[i + 1].value - keys[i].value) / (keys[i + 1].time - keys[i].time); };
    for (size_t i = 0; i <= last; ++i) {
        float slope = 0;
        if ((i > 0 && i < last) || (repeats && last > 0)) {
            // In a repeating curve the first key looks back to the last stretch and the last key
            // ahead to the first one. Both ends get the same slope, so the seam shows no kink.
            const float before = i > 0 ? rise(i - 1) : rise(last - 1), after = i < last ? rise(i) : rise(0);
            // The harmonic mean leans towards the flatter side: rises of 1 and 3 give 1.5, not 2.
            // That keeps the curve from swinging past its keys. Where the direction changes or one
            // side is flat, the slope stays 0.
            if (before * after > 0) slope = 2 * before * after / (before + after);
        }
        keys[i].inSlope = keys[i].outSlope = slope;
    }
    return {std::move(keys)};
}

class Builder {
public:
    explicit Builder(const WrittenFile& file) : file(file) {
        // The stances come before any motion, because "by" values and the way back to rest are
        // worked out from them.
        for (const Written::Item& item : file.stand) {
            Motions::Stance& stance = made.stand[FindPart(item.part)];
            if (item.look) stance.look = *item.look;
            else ValueOf(stance, item.kind) = item.value;
        }
    }

    Motions Build() {
        for (const auto& [name, written] : file.motions) {
            // What it is like may have been replaced since.
            const Written* source = &written;
            // Walks to the motion that has moments of its own. More steps than there are motions
            // can only be a circle.
            for (size_t steps = 0; !source->like.empty(); ++steps) {
                const auto next = file.motions.find(source->like);
                if (next == file.motions.end()) Reader::Fail(source->where, "there is no " + source->like);
                if (steps > file.motions.size()) Reader::Fail(source->where, "it is like itself");
                source = &next->second;
            }
            made.motions.emplace(name, BuildMotion(*source, written));
        }
        // Gives the result away, so Build is good for one call.
        return std::move(made);
    }

private:
    static float& ValueOf(Motions::Stance& stance, Motion::Course::Kind kind) {
        float* const values[] = {&stance.turn, &stance.x, &stance.y, &stance.size, &stance.alpha};  // in the kinds' order
        return *values[kind];
    }

    // The first mention gives a part its number. Names and stances grow together, so one number
    // fits both. Growing may move the stances, so a reference to one must not be kept across a
    // call.
    size_t FindPart(const std::string& name) {
        const auto found = std::ranges::find(made.parts, name);
        if (found != made.parts.end()) return size_t(found - made.parts.begin());
        made.parts.push_back(name);
        made.stand.emplace_back();
        return made.parts.size() - 1;
    }

    // The moments come from "source"; length and end come from "own" where it names them.
    Motion BuildMotion(const Written& source, const Written& own) {
        Motion motion;
        motion.seconds = own.seconds > 0 ? own.seconds : source.seconds;
        motion.end = own.end ? *own.end : source.end.value_or(Motion::End::Returns);
        // With a source of 2 seconds and an own length of 1, the moment at 1.5 comes at 0.75.
        const float scale = motion.seconds / source.seconds;
        // The inner map sorts by time and holds one value for each time, the last one written, as
        // MakeCurve needs it.
        std::map<std::pair<size_t, Motion::Course::Kind>, std::map<float, float>> values;
        for (const Written::Moment& moment : source.moments) {
            const float time = moment.time * scale;
            // Both times are still unscaled here, so the source is measured by its own length.
            if (moment.time > source.seconds) Reader::Fail(source.where, "it is over before " + std::to_string(moment.time));
            for (const Written::Item& item : moment.items) {
                if (item.part == "hit") {
                    motion.hits.push_back(time);
                    continue;
                }
                const size_t part = FindPart(item.part);
                if (item.look) motion.looks.push_back({time, part, *item.look});
                else values[{part, item.kind}][time] = item.value + (item.isAdded ? ValueOf(made.stand[part], item.kind) : 0);
            }
        }
        std::ranges::sort(motion.hits);
        // Stable, so that looks of the same moment keep the order in which they were written.
        std::ranges::stable_sort(motion.looks, {}, &Motion::Look::time);
        for (auto& [which, course] : values) {
            const float rest = ValueOf(made.stand[which.first], which.second);
            // emplace leaves a value that was written for this time, here and at the end. A loop
            // of 1 second with only "arm 10" at 0.5 and a rest of 0 gets the keys 0, 10, 0. A
            // motion that holds gets no closing key and ends on its last value.
            course.emplace(0, rest);
            if (motion.end == Motion::End::Repeats) course.emplace(motion.seconds, course.begin()->second);
            if (motion.end == Motion::End::Returns) course.emplace(motion.seconds, rest);
            std::vector<Curve::Key> keys;
            for (const auto& [time, value] : course) keys.push_back({time, value, 0, 0});
            motion.courses.push_back({which.second, which.first, MakeCurve(std::move(keys), motion.end == Motion::End::Repeats)});
        }
        return motion;
    }

    const WrittenFile& file;
    Motions made;
};

}  // namespace

const Motion* Motions::Find(std::string_view name) const {
    const auto found = motions.find(name);
    return found == motions.end() ? nullptr : &found->second;
}

Motions ReadMotions(const std::string& kind, const MotionTexts& texts) {
    // Kept in a variable because the Builder only refers to it.
    const WrittenFile file = Reader(texts).Read(kind);
    return Builder(file).Build();
}

std::shared_ptr<const Motions> GetMotions(const std::string& kind) {
    static std::map<std::string, std::shared_ptr<const Motions>> known;
    // The entry is there before anything is read, so a missing or broken file stays known as null
    // and is neither read nor logged again.
    const auto [found, isNew] = known.try_emplace(kind);
    if (!isNew) return found->second;
    const auto read = [](const std::string& name) -> std::optional<std::string> {
        // Names after "like" come through here too. One with a separator or a dot is answered as
        // if there were no such file, before the disk is asked.
        if (!IsPlainFileName(name) || name.find('.') != name.npos) return {};
        return ReadFile(JoinPath(ContentFolder(), "motions/" + name));
    };
    try {
        // Asked first, so that a kind without a file gives null quietly instead of an error in the
        // log.
        if (read(kind)) found->second = std::make_shared<const Motions>(ReadMotions(kind, read));
    } catch (const std::exception& error) {
        LogError(error.what());
    }
    return found->second;
}

}  // namespace Orvane
