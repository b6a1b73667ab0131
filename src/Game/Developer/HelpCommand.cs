/*
 * Writes the usage text of the program to the console and reports success with 0. Nothing connects
 * the text to the code that reads the arguments, so whoever adds, renames or removes a command has
 * to edit this list as well.
 */
namespace Korvu.Game.Developer;

static class HelpCommand
{
    public static int Run()
    {
        // Descriptions start in a common column, so a longer command means shifting the others
        // too. The indentation before the closing quotes is not printed, which lets the text
        // follow the indentation of the code. Capital words stand for values that the user fills
        // in, while lowercase words such as hand or gold are typed literally.
        Console.WriteLine("""
            Without arguments, the program opens the game.

            --server ADDRESS                  plays on this server instead of an embedded one
            korvu://...                       opens a friend's link in the game

            show                              lists all exhibits: parts of the game that open on their own
            show NAME                         opens an exhibit without a server (the log shows which requests failed)
            show NAME FILE.png                saves a picture of it
            show battle 25 133                opens a match with these cards in your hand (also: battle-four)
            show battle-play 25 133           opens a match in which these cards are played automatically
            show quests 12 49                 shows these quests
            show SettingsPopup VolumeMusic=0  opens an exhibit with this player preference
            show creatures 68                 shows this creature (also: creature-portraits)
            show menu                         opens the whole game after the tutorial, with its own server
            show film NAME FOLDER             saves pictures of the first seconds of an exhibit
            show strip NAME FOLDER 0.1 16     waits until it is ready, and saves a picture every 0.1 s for 16 s
            show all FOLDER [NAME...]         saves exhibits in all languages, and lists texts that are cut off
            show languages FOLDER NAME...     the same, but faster: changes the language while the exhibit is open

            check-content                     lists errors in the tables and texts
            card-sheet FILE.jpg hand [gold]   paints all standard or gold cards as in a hand (also: board, shelf)
            card-pages [FOLDER [FROM TO]]     saves pages of cards in every language, or opens a window to choose cards
            card-pictures FOLDER [ID...]      renders the artwork of the cards again
            cast FOLDER [NAME]                renders the pictures of the characters on the screens
            """);
        return 0;
    }
}
