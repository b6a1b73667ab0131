namespace Korvu.Server.Content;

/// <summary>What an account begins with.</summary>
public sealed class NewPlayer
{
    public int zozove;
    public int essence;

    /// <summary>How many of which items of the shop.</summary>
    public Dictionary<string, int> items = [];

    /// <summary>Where the named numbers of the account begin, if not at 0. Whose "FTUECheckpoint" is 4 needs no tutorial.</summary>
    public Dictionary<string, int> statistics = [];
}
