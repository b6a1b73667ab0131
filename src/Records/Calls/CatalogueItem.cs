using Newtonsoft.Json.Linq;

namespace Korvu.Records.Calls;

/// <summary>An item that players can buy or own.</summary>
public sealed record CatalogueItem
{
    public required string ItemId { get; init; }
    public string ItemClass { get; init; } = "";
    public bool Stackable { get; init; }

    /// <summary>How often the item can be used. 0 means that there is no limit.</summary>
    public int Uses { get; init; }

    /// <summary>Additional data for the screens that show the item.</summary>
    public JObject CustomData { get; init; } = [];

    public Dictionary<string, uint> Prices { get; init; } = [];

    /// <summary>
    /// The ids of the items in a bundle. If the bundle contains an item twice, the list contains its id twice.
    /// </summary>
    public List<string>? BundledItems { get; init; }

    public Dictionary<string, uint>? BundledCurrencies { get; init; }
}
