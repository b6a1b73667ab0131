using System.Diagnostics;

namespace Korvu.Game.Startup;

/// <summary>Prevents two running games from using the same data folder.</summary>
static class SingleInstance
{
    /// <summary>If a running game takes longer to answer, it counts as frozen, and this game starts too.</summary>
    static readonly TimeSpan MaxWaitForAnswer = TimeSpan.FromSeconds(5);

    // Without this field, the garbage collector would release the lock.
    static FileStream? folderLock;

    /// <summary>
    /// Returns false if the game is already running. That game then comes to the front and opens the link, if there is
    /// one.
    /// </summary>
    public static bool TryStart(string link, string dataFolder)
    {
        var clock = Stopwatch.StartNew();
        while (!TryLock(dataFolder) && clock.Elapsed < MaxWaitForAnswer)
            if (LinkPipe.TrySend(link, dataFolder))
                return false;
        return true;
    }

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
