/*
 * Prints a fixed overview of the command line and returns 0, the exit code for success. The text
 * is written by hand and not derived from the commands, so a change to a command's words,
 * arguments or order has to be repeated here.
 */
namespace Korvu.Game.Developer;

/// <summary>Lists the commands of the program.</summary>
static class Help
{
    public static int Run()
    {
        // The raw string drops the indentation of its closing quotes from each line. Lines with
        // text must be indented at least that far, or the code does not compile; further spaces
        // are printed and keep the columns aligned. There is no interpolation, so braces and
        // quotes appear as typed. Square brackets mark arguments that can be left out, and dots
        // mark those that can be repeated.
        Console.WriteLine("""
            Without a word it opens the game.

            --server ADDRESS                 plays on this server, instead of one of its own
            korvu://...                      follows a friend's link

            show                             lists everything that can be looked at alone
            show NAME                        opens one piece, without a server: what it asks there fails, as the log then says
            show NAME FILE.png               saves a picture of it
            show battle 25 133               opens a match in which one holds these cards; so does battle-four
            show battle-play 25 133          plays these cards by itself; show strip battle-play 25 133 FOLDER 0.1 16 saves that
            show quests 12 49                shows these quests
            show SettingsPopup VolumeMusic=0 opens it for a player who has chosen that, by the name of the preference
            show creatures 68                shows this creature; so does creature-portraits
            show menu                        opens a whole game of somebody who has done the lessons, on a server of its own
            show film NAME FOLDER            saves its first seconds, picture by picture
            show strip NAME FOLDER 0.1 16    waits until it stands, and saves a picture every 0.1 seconds for 16
            show all FOLDER [NAME...]        saves each piece in every language, and tells which texts are cut off or lie below a button
            show languages FOLDER NAME...    the same, faster, by changing the language while it is open

            check-content                    lists what is wrong with the tables and texts
            card-sheet FILE.jpg hand         draws all cards side by side; "board", "shelf" and "gold" draw them otherwise
            card-pages [FOLDER [FROM TO]]    writes pages of cards in every language, or opens a window to choose some
            card-pictures FOLDER [ID...]     takes the pictures of cards anew
            cast FOLDER [NAME]               takes the pictures of those who stand around the menus
            """);
        return 0;
    }
}
