/*
 * Names what the gallery needs from the server: a request for the constants, then the files that
 * its pages draw and play. When RequestScene reports the end through done, the scene leaves the
 * stack and calls the owner's callback.
 */
#include "app/GalleryDownload.h"

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"

Request GalleryDownload::request()
{
    Request request = constants();
    request.checksLogin = false;
    request.report = Request::Report::None;
    return request;
}

void GalleryDownload::chooseFiles(std::vector<std::string>& files)
{
    for (int chara : Charas) files.push_back(fill("img/chara/%d.zip", chara));
    for (int kind : {1, 2, 3, 4}) {
        files.push_back(fill("img/weapon/%d.zip", kind));
        files.push_back(fill("img/effect/%d.zip", kind));
        files.push_back(fill("img/item/%d.png", kind));
        files.push_back(fill("img/material/%d.png", kind));
        files.push_back(fill("img/act_skill/%d.png", kind));
    }
    files.push_back("sound/voice/1.zip");
    files.push_back(fill(define().DEF_IMG_BATTLE_BG_PATH, define().DEF_IMG_BG_ID_CASTLE));
    // These are the img_id values of the gallery's table of enemies; one added there needs its
    // number here too.
    for (int enemy : {4, 34, 51, 52, 53, 54, 61})
        files.push_back(fill(define().DEF_IMG_ENEMY_ZIP_PATH, enemy));
    for (int motion : {1, 2, 3, 11, 12, 13, 14, 15, 16, 17})
        files.push_back(fill("motion/%d/%d.zip", motion, motion));
}

void GalleryDownload::done()
{
    // Popping comes first: if m_done pushes a scene, a later pop would take away that one.
    Director::get().pop();
    m_done();
}
