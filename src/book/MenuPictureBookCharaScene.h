#pragma once

#include "book/BookList.h"

// The characters of the collection book: all there are, those whom the player has never met as unknown; or
// those who have stories to read again.
class MenuPictureBookCharaScene final : public BookList {
public:
    enum class Shows { Charas, Stories };
    explicit MenuPictureBookCharaScene(Shows shows);

private:
    void listCharas();
    void listStories();
    std::vector<_CharaData> chosen(std::vector<_CharaData> charas) const;
    void goBack() override;
};
