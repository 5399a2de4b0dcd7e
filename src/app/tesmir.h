#ifndef TESMIR_H
#define TESMIR_H

/* The game as a library. One game runs at a time, and every call comes from the thread that started it. */

#ifdef __cplusplus
extern "C" {
#endif

enum tesmir_system { TESMIR_ANDROID, TESMIR_IPHONE, TESMIR_IPAD };
enum tesmir_finger { TESMIR_DOWN, TESMIR_MOVE, TESMIR_UP, TESMIR_CANCEL };
enum tesmir_button { TESMIR_BACK, TESMIR_RETURN, TESMIR_DELETE };
enum tesmir_keyboard { TESMIR_NONE, TESMIR_ANY, TESMIR_NUMBER, TESMIR_EMAIL, TESMIR_PASSWORD };

struct tesmir_options {
    const char* assets; /* the folder with the app's pictures, sounds and texts */
    const char* data;   /* the folder that the game may write to */
    const char* server; /* the game server's host; "" the built-in one, null a server in this process */
    void* window;       /* the surface, an SDL_Window; null to draw off screen */
    int width;          /* of the surface, in pixels */
    int height;
    enum tesmir_system system;
    const unsigned* seed; /* null, or what makes chance repeat itself */
};

/* Gives 0 when the game cannot start. */
int tesmir_start(const struct tesmir_options* options);
/* Why it could not, in a line of English, good until the next start. */
const char* tesmir_fault(void);
void tesmir_end(void);

/* Shows the next frame when it is due, and waits for that moment. After a command it draws at once, and no
   time passes. */
void tesmir_frame(void);
/* Whether the player has chosen to quit: the host then ends the game. */
int tesmir_has_quit(void);
/* In surface pixels from the upper-left corner. Each finger has a number, any one, that it keeps until it is
   up or cancelled. */
void tesmir_touch(enum tesmir_finger what, int finger, float x, float y);
void tesmir_key(enum tesmir_button key);
/* The keyboard to show: none while no text is typed. */
enum tesmir_keyboard tesmir_wanted_keyboard(void);
/* What was typed, in UTF-8. */
void tesmir_text(const char* text);

void tesmir_background(void);
void tesmir_foreground(void);
/* Called while the surface is still there: what was drawn is read back from it. The game goes on without one,
   and on the next. */
void tesmir_surface_lost(void);
void tesmir_surface_made(void* window, int width, int height);

/* Carries out one command of the console, on time that only these commands move, and gives the answer, which
   is good until the next call. */
const char* tesmir_command(const char* line);

#ifdef __cplusplus
}
#endif

#endif
