using System.Diagnostics;

namespace Korvu.Game.Startup;

/// <summary>
/// Prevents two games from using the same data folder, because they would overwrite each other's preferences and decks.
/// Starting a second game only brings the first one to the front and passes it the `korvu://` link, if there is one.
/// </summary>
static class SingleInstance
{
    /// <summary>
    /// If the running game does not answer within this time, it has probably frozen, and a new one is allowed to start.
    /// </summary>
    static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(5);

    static FileStream? folderLock;

    /// <summary>Returns false if a game that uses this folder is already running.</summary>
    public static bool TryStartOrSendLink(string link, string dataFolder)
    {
        var clock = Stopwatch.StartNew();
        while (!TryLock(dataFolder) && clock.Elapsed < LongestWait)
            if (LinkPipe.TrySend(link, dataFolder))
                return false;
        return true;
    }

    /// <summary>The system releases the lock when the program ends, even after a crash.</summary>
    static bool TryLock(string dataFolder)
    {
        try
        {
            Directory.CreateDirectory(dataFolder);
            folderLock = new FileStream(Path.Combine(dataFolder, "playing"), FileMode.OpenOrCreate,
                FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
