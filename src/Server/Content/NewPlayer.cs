namespace Korvu.Server.Content;

/// <summary>What a new account contains. Zozove and Essence are currencies.</summary>
public sealed class NewPlayer
{
    public int zozove;
    public int essence;

    /// <summary>How many of each shop item the player gets, by item id.</summary>
    public Dictionary<string, int> items = [];

    /// <summary>Statistics that do not begin at 0. A "FTUECheckpoint" of 4 skips the tutorial.</summary>
    public Dictionary<string, int> statistics = [];
}
