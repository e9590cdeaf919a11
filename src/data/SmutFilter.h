// Names and words that players may not write. Letters count as equal whatever their case, kana or width.
#pragma once

#include "core/DialogTypes.h"
#include "core/Singleton.h"
#include "engine/Object.h"

namespace Orvane {

class SmutFilter : public Singleton<SmutFilter> {
public:
    enum CheckType { None = 0, Name = 1, Words = 2, Both = 3 };

    SmutFilter();

    // Whether a text may stand. The empty text and the renderer's tags may not. With `useDeleteStr`, blanks
    // and points between the letters hide nothing.
    bool CheckNgWord(std::string_view word, CheckType checkType, bool useDeleteStr) const;
    static bool IsNGWord(std::string_view word, bool useDeleteStr) { return !Instance().CheckNgWord(word, Words, useDeleteStr); }
    static bool IsNGName(std::string_view name, bool useDeleteStr) { return !Instance().CheckNgWord(name, Name, useDeleteStr); }
    static bool IsNGNameWord(std::string_view text, bool useDeleteStr) { return !Instance().CheckNgWord(text, Both, useDeleteStr); }

    // Says so. `onClose` is called when the player has closed it.
    static void ShowNGWordDialog(Owner owner = Owner::Nobody(), DialogCallback onClose = {});

    // For texts of others: without tags, and with a mask in place of each forbidden word.
    std::string NgWordHide(std::string_view word, CheckType checkType) const;

private:
    std::vector<std::u32string> names, words;  // the longest first
};

}  // namespace Orvane
