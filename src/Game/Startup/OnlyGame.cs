using System.Diagnostics;

namespace Korvu.Game.Startup;

/// <summary>
/// Two games of one player would overwrite each other's preferences and decks. Who starts a second one gets the first,
/// in front of all windows and with the link that he opened.
/// </summary>
static class OnlyGame
{
    /// <summary>A game that has not answered by then hangs, and its player wants one that works.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    static FileStream? seat;

    /// <summary>False where another game from this folder has answered.</summary>
    public static bool Begin(string link, string dataFolder)
    {
        var clock = Stopwatch.StartNew();
        while (!TrySit(dataFolder) && clock.Elapsed < Patience)
            if (LinkHandover.TryPass(link, dataFolder))
                return false;
        return true;
    }

    /// <summary>The seat is free again when the program ends, however it does.</summary>
    static bool TrySit(string dataFolder)
    {
        try
        {
            Directory.CreateDirectory(dataFolder);
            seat = new FileStream(Path.Combine(dataFolder, "playing"), FileMode.OpenOrCreate,
                FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
