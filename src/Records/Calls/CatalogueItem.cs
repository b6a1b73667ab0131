using Newtonsoft.Json.Linq;

namespace Korvu.Records.Calls;

/// <summary>Something to buy or to own.</summary>
public sealed record CatalogueItem
{
    public required string ItemId { get; init; }
    public string ItemClass { get; init; } = "";
    public bool Stackable { get; init; }

    /// <summary>How often it can be used before it is gone; 0 for things that stay.</summary>
    public int Uses { get; init; }

    /// <summary>Further settings, for the screens that show it.</summary>
    public JObject CustomData { get; init; } = [];

    public Dictionary<string, uint> Prices { get; init; } = [];

    /// <summary>The items that a bundle unpacks to; an item that comes several times is listed as often.</summary>
    public List<string>? BundledItems { get; init; }

    public Dictionary<string, uint>? BundledCurrencies { get; init; }
}
