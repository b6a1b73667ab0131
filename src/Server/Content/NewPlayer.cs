namespace Korvu.Server.Content;

/// <summary>What a new account contains.</summary>
public sealed class NewPlayer
{
    public int zozove;
    public int essence;

    /// <summary>The number of each item from the shop.</summary>
    public Dictionary<string, int> items = [];

    /// <summary>Initial statistics that are not 0. With a "FTUECheckpoint" of 4 there is no tutorial.</summary>
    public Dictionary<string, int> statistics = [];
}
