using Newtonsoft.Json.Linq;

namespace Korvu.Records.Calls;

/// <summary>An item that players can buy or own.</summary>
public sealed record CatalogueItem
{
    public required string ItemId { get; init; }
    public string ItemClass { get; init; } = "";
    public bool Stackable { get; init; }

    /// <summary>How often the item can be used. 0 if it is not used up.</summary>
    public int Uses { get; init; }

    /// <summary>Additional data for the screens that show the item.</summary>
    public JObject CustomData { get; init; } = [];

    public Dictionary<string, uint> Prices { get; init; } = [];

    /// <summary>
    /// The contents of a bundle. The id of an item is repeated if the bundle contains it several times.
    /// </summary>
    public List<string>? BundledItems { get; init; }

    public Dictionary<string, uint>? BundledCurrencies { get; init; }
}
