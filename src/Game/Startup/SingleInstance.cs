using System.Diagnostics;

namespace Korvu.Game.Startup;

/// <summary>Prevents two running games from using the same data folder.</summary>
static class SingleInstance
{
    /// <summary>If a running game takes longer to answer, it counts as frozen, and this game starts too.</summary>
    static readonly TimeSpan MaxWaitForAnswer = TimeSpan.FromSeconds(5);

    // Without this field, the garbage collector would release the lock.
    static FileStream? folderLock;

    /// <summary>Returns true if this game may start, and false if a running game has received the link.</summary>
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
