namespace Korvu.Server.Content;

/// <summary>What a new player starts with.</summary>
public sealed class NewPlayerData
{
    public int zozove;
    public int essence;

    /// <summary>The number of each item, by its id in the shop.</summary>
    public Dictionary<string, int> items = [];

    public Dictionary<string, int> statistics = [];
}
